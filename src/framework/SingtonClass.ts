const instances = new Map<unknown, SingtonClass>();

/** Base of the framework's services: each subclass has one instance, made on first use. */
export abstract class SingtonClass {
  static getSingtonInstance<T extends SingtonClass, A extends unknown[]>(this: new (...args: A) => T, ...args: A): T {
    let instance = instances.get(this) as T | undefined;
    if (!instance) {
      instance = new this(...args);
      instances.set(this, instance);
    }
    return instance;
  }
}
