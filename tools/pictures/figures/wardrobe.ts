/**
 * Who wears what, a line for each name:
 *
 *   name | build, cut, weapon, what the free hand does | main cloth, second cloth, leather and lining, fittings |
 *   skin, face, eyes, brows, mouth, colour of the eyes | colour of the hair, its front, its back |
 *   headgear, beard, marks, and what else is worn
 *
 * The words are those of the tables in this folder.
 */
export const wardrobe = `
沈青崖 | sturdy lamellar sword           | #3E7A78 #E9EDE4 #2A4448         | warm firm keen stern calm #8A5A3A         | black slick nape       | topknot goatee cape
陆红缨 | middle plate spear akimbo       | #C8382E #F6E6D0 #6B2226         | fair soft sly fierce smirk #B4472E        | black parted highTail  | redRibbon blush
石破岳 | giant brawler maul              | #8A7A68 #E6DCC8 #54463C         | tanned square gentle worried calm #8A5A3A | umber bald none        | fullBeard necklace
柳如铁 | broad smith ironSword akimbo    | #B8482E #EBDCC0 #5E4232         | tanned soft bright strong grin #8A5A3A    | chestnut tousled none  | headscarf soot
燕归山 | tall wanderer saber open        | #5E6470 #C9C4B8 #33323C         | warm firm sharp strong calm #8A5A3A       | black peak long        | strawHat stubble cheekScar tornCape
顾惊霜 | slight daoist frostSword        | #7FB2CC #F4FAFC #3E6480 #9FB0BC | pale soft cool soft calm #4FA3D0          | silver swept waist     | ice
霍长戈 | stout lamellar halberd belt     | #A8542E #F0E0C4 #54301F         | tanned square laughing bushy calm #8A5A3A | grey slick none        | helmet fullBeard wrinkles redCape
秦素衣 | slight robe sword belt          | #EDEAE2 #FFFFFF #A8A49C #BFC4C8 | pale soft gentle worried calm #8A5A3A     | black parted straight  | tiedBand
雷万钧 | broad brawler maces             | #6A3E8A #E8C98A #3E2650         | brown square fierce fierce roar #E0A02E   | red spiky mane         | fullBeard
程不让 | middle wanderer blades          | #D07A2E #F7EBD2 #6A3A20         | warm soft sleepy raised grin #8A5A3A      | chestnut tousled tail  | bun drunk gourdBottle
阮铁衣 | broad lamellar shield           | #56607A #D9DCE0 #2C3348         | warm square keen thick calm #8A5A3A       | black cropped none     | bandage arrowsInBack
白战秋 | tall plate sword                | #F1E4D0 #D8663A #8A3E28         | fair soft cool stern smile #C2702E        | red parted waist       | maple blush fallingLeaves
郭守拙 | stout farmer axe belt           | #7A6A4E #E4D6B8 #4A3A2C         | tanned round small thick smile #8A5A3A    | black cropped none     |
叶凌锋 | child leafy greatsword          | #6FA84E #F6F3DC #3E5A30         | fair soft round stern pout #4E9A4A        | umber full twinTails   | leaves blush
赵归田 | stooped farmer trident belt     | #8A8A5A #E9E0C4 #5A4A30         | brown long gentle bushy smile #8A5A3A     | grey sides none        | hatOnBack moustache wrinkles straw
萧飒   | middle rider saber akimbo       | #B0442E #F0E2C6 #4E2E24         | tanned soft bright soft laugh #8A5A2E     | umber parted plaits    | furHat warPaint
岳停云 | tall lamellar glaive chin       | #2F7A5E #F0EAD6 #1F4A3C         | #E0A080 long sharp fierce calm #8A5A3A    | black slick nape       | daoCap longBeard cape backFlags
林听雨 | slight robe longBow             | #7C9CB0 #F0F4F2 #3E5666         | fair soft bright soft calm #8A5A3A        | black blunt waist      | blindfold drops
楚星河 | slight tunic wingedBow          | #3E4A8A #E6E4F4 #262C5A         | warm firm round soft smile #7A8AE0        | black tousled tail     | stars starCape quiver
苏小满 | child tunic crossbow            | #C9A93A #FBF4D8 #6A5226         | fair soft round soft smile #8A5A3A        | chestnut full none     | buns blush freckles fullQuiver
穆追风 | tall rider bow                  | #7A5A3A #E8D6B4 #3E2C22         | tanned firm sharp strong smirk #8A5A3A    | umber swept drifting   | browBand scarf quiver
花惜弦 | middle dancer longBow akimbo    | #C0607A #FBEFE6 #6A2E40         | fair soft gentle soft red #8A5A3A         | chestnut parted plait  | flower blush quiver
韩照夜 | sturdy ranger crossbow          | #3A3A48 #6A6A7C #22222C #8A8EA0 | warm firm sharp strong calm #D8A83A       | black swept none       | hood mouthCloth cape
温青羽 | slight court wingedBow          | #2F9CA0 #EAF8F4 #1E5A62         | fair soft bright soft smile #2F9CA0       | #2E4650 full long      | plumes blush featherCape blueQuiver
邱百步 | stout hunter crossbow akimbo    | #9A7A3E #E9DCC0 #5A3E26         | warm round keen strong smirk #8A5A3A      | umber open nape        | sideBun moustache patch straw
唐晚晴 | middle hunter bow raised        | #D8743A #FBF0DC #6E3A22         | warm soft laughing soft laugh #8A5A3A     | red full none          | foxHood freckles blush quiver
江逐鹿 | tall winter longBow             | #8A6E52 #F3ECDC #4E3A2A         | warm firm gentle strong calm #6A8A4A      | white peak waist       | antlers
桑雀儿 | child tunic knives akimbo       | #A8623A #F6E8CC #5A3424         | fair soft round soft pout #8A5A2E         | umber tousled bob      | sparrow blush featherCape
裴远山 | tall gown longBow chin          | #5E7E6A #EEF0E2 #344A40         | warm long gentle bushy calm #8A5A3A       | grey slick nape        | scholarCap whiskers wrinkles quiver
季流萤 | slight ranger bow               | #2E5A4A #DCE8C0 #1C3430         | fair soft bright soft smile #B8D84A       | #2C3A3A full bob       | hood blush fireflies glowQuiver
孟空弦 | tall ranger longBow             | #4A4A50 #EDEAE2 #26262C         | warm long cool stern calm #8A5A3A         | grey open lowTail      | stubble eyeScar
谢云雁 | middle wanderer bow             | #9AA4A8 #F6F4EC #566068         | fair soft gentle soft calm #8A5A3A        | umber parted lowTail   | veilHat blush satchel
傅无虚 | broad gown knives               | #5A3E4E #EFE6DC #33242E         | warm square keen stern frown #8A5A3A      | black slick none       | gauzeHat goatee knifeBelt
洛轻扇 | middle layered fan raised       | #C85A96 #FFF3F4 #7A2A5E         | fair soft sly arched red #A84A8A          | #4A2A48 parted long    | loops blush silk
容知微 | tall layered mirror chin        | #4A3E6A #DCD6EC #2A2240         | pale long sharp arched smirk #9A5AD0      | black peak straight    | monocle browMark
沐紫烟 | middle dancer censer open       | #8A5AC0 #F3E6FA #4E2E7A         | fair soft cool soft smile #9A5AD0         | #4A3460 swept wavy     | tiara veil silk
纪浮生 | slight robe flute               | #B4A4DC #FAF6FF #6A5A9A         | pale firm sleepy soft calm #8A7AC8        | #B9A8DE swept drifting | butterflies
姚梦铃 | child court bells               | #F08AA0 #FFF6EC #A84A62         | fair soft shut soft smile #8A5A3A         | chestnut blunt bob     | bellBuns blush
宁无咎 | sturdy daoist handBell raised   | #6A3A4A #EFE2D0 #3A1E2A         | warm firm keen strong smirk #8A5A3A       | black parted straight  | hairpin halfMask papers
蓝蝶衣 | slight court butterflies open   | #4A7AD8 #EEF4FF #2A3E8A         | fair soft bright soft smile #4A7AD8       | #2E3A5E full waist     | butterflyPin blush butterflyWings
墨千机 | sturdy smith umbrella           | #4E5A5E #D8D2C0 #3A2E2A         | warm long sleepy strong smirk #8A5A3A     | black tousled nape     | goggles stubble
花弄影 | middle dancer twinFans          | #A82E4A #2E2430 #4A1828         | warm soft sly arched red #C2403C          | black swept wavy       | flower blush silk
卜星辞 | stout daoist banner             | #D09A3A #F8EFD8 #6A4A24         | warm round small raised smile #8A5A3A     | black slick none       | squareCap whiskers glasses
殷画眉 | middle layered brush            | #B84A5A #FBEDE2 #5A2030         | fair soft cool painted red #8A5A3A        | black parted long      | brushPin browFlower blush papers
司空寂 | tall hermit drumsticks          | #7A7470 #D8CEBE #4A423E         | warm firm cool stern calm #8A5A3A         | black bald none        | mouthCloth necklace drum
凤栖梧 | middle court qin                | #D84A30 #FFEFC9 #8A2420         | fair soft cool soft red #C2602E           | black slick waist      | phoenix browMark blush featherCape
温如晦 | sturdy gown lantern             | #3A4A52 #E9E4D6 #1E282E         | pale long laughing soft smile #8A5A3A     | black slick lowTail    | topknot cape
南笙   | slight farmer flute             | #7AA868 #F4F3DC #46603A         | fair soft shut soft smile #8A5A3A         | umber tousled plait    | headscarf blush basket
公孙弈 | sturdy daoist stones chin       | #2E2E38 #F6F4EC #1E1E26         | warm long keen raised calm #8A5A3A        | white slick straight   | lotusCrown goatee board
云舒   | slight court umbrella           | #7FBCE0 #FFFFFF #3E6E9A         | pale soft bright soft smile #4A9AD0       | #DCEAF4 curly cloud    | blush drops
凌沧海 | broad layered wave open         | #1F6E9C #E4F4F6 #143E5E         | tanned firm keen thick calm #3AA0D0       | #2A4A6A slick wavy     | lotusCrown fullBeard
雪听澜 | slight winter ice               | #C9E0EE #FFFFFF #6A8AA8 #9FB0BC | pale soft gentle soft calm #6AB0DC        | white blunt straight   | hood blush furCape snow
炎九霄 | sturdy layered flame akimbo     | #D8482E #FFE6B0 #7A1F1E         | warm firm fierce fierce grin #E0862E      | #E0562E spiky tail     | sparks
宋月白 | stout court moon belt           | #E8CE7A #FFFBEA #8A6A32         | fair round laughing soft smile #8A5A3A    | umber blunt bob        | moon blush
葛松年 | stooped hermit gourd hanging    | #5E7A4E #E6DCC0 #3E4A30         | warm round round bushy calm #8A5A3A       | white sides none       | singed soot wrinkles sparks
兰因   | middle daoist blossoming raised | #8AB89A #FBFAF0 #4A6E5A         | fair soft gentle raised smile #6A9A5A     | chestnut tousled wavy  | orchid blush petals
雷隐   | slight robe thunder raised      | #5E6AB0 #EDEDFA #32386A         | warm firm round worried frown #8A8AE0     | black spiky none       | bolts
竹清秋 | middle gown bamboo              | #8ABF6A #F7F8E4 #46703A         | fair soft bright soft smile #4E8A4A       | black blunt straight   | bamboo glasses scrolls
莫问津 | stooped farmer oar              | #6A8288 #DDE2D8 #3E4A4E         | tanned long gentle bushy calm #8A5A3A     | white sides nape       | strawHat longBeard wrinkles strawCoat
青黛   | child hermit talismans          | #3E6A5E #E4EBD0 #24403A         | fair soft round soft smile #5EA85A        | #2E4A40 full bob       | sprout freckles blush
徐观澜 | stout hermit rod hanging        | #8AA8B8 #F2F4EC #4E6474         | warm round shut bushy smile #8A5A3A       | grey bald none         | longBeard drops
明烛   | slight gown candle belt         | #34466E #F2E6C8 #1E2A48         | fair soft sleepy soft smile #C2862E       | umber parted lowTail   | bun glasses blush scrolls
方无尘 | tall daoist whisk belt          | #DDE6EA #FFFFFF #8A9CA8 #9FB0BC | pale firm cool raised calm #8A5A3A        | black peak waist       | lotusCrown clouds
冷霜凝 | middle winter ice               | #4E86C0 #EEF6FC #2A4A7A         | pale soft cool stern pout #3A7AC8         | #4A6A9A full highTail  | bow blush redScarf
太叔衡 | tall gown scales raised         | #6A6E8A #EDE8DC #3A3E54         | warm long keen raised frown #8A5A3A       | grey slick none        | squareCap whiskers
楚云歌 | slight wanderer sword akimbo    | #D07A6A #FBF0E2 #7A3A34         | fair soft round raised smile #8A5A3A      | umber tousled tail     | bun blush bedroll
苏挽月 | middle daoist crescent          | #3F7FB4 #F2F6F4 #24476F         | fair soft bright soft smile #2F7FB8       | black full highTail    | jadePin blush
洛青鸾 | middle layered birdFan          | #9A6CC0 #FBEFF2 #5A3D86         | fair soft bright soft smile #2F7FB8       | black full highTail    | blossomBuns blush pearls silk
沐千羽 | middle tunic bow                | #4F9468 #F3EBD2 #6A4A30         | fair soft bright soft smile #2F7FB8       | black full highTail    | feather blush quiver
顾长缨 | middle plate sword              | #C24A3C #F2E3CC #6B2A2E         | fair soft bright soft smile #2F7FB8       | black full highTail    | tiara blush redCape
陆怀真 | sturdy daoist crescent          | #3F7FB4 #F2F6F4 #24476F         | warm square keen thick calm #2F7FB8       | black tousled nape     | topknot
晏知秋 | sturdy layered fan              | #9A6CC0 #FBEFF2 #5A3D86         | warm square keen thick calm #2F7FB8       | black tousled nape     | hairpin pearls
萧望川 | sturdy tunic bow                | #4F9468 #F3EBD2 #6A4A30         | warm square keen thick calm #2F7FB8       | black tousled nape     | browBand quiver
秦破军 | sturdy plate sword              | #C24A3C #F2E3CC #6B2A2E         | warm square keen thick calm #2F7FB8       | black tousled nape     | crown redCape
行者   | sturdy traveller none           | #5B95A2 #F2F0E4 #3A5A66         | warm square keen thick calm #2F7FB8       | black tousled nape     | cape topknot
女行者 | middle traveller none           | #5B95A2 #F2F0E4 #3A5A66         | fair soft bright soft smile #2F7FB8       | black full highTail    | cape blush
管理员 | sturdy gown brush               | #3A4A52 #F4EEDC #20303A         | warm long gentle bushy smile #8A5A3A      | grey slick nape        | scholarCap whiskers
`;
