// What a lost fight leads to.

// ---- Somebody still lies there when the band marches on. The price counts heads.
== lying_cart
战场边上等着一个人，拉着一辆空车。这种晚上，他鼻子特别灵。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
“那边躺着的，是你们的人吧？”他指了指：{SelectUnitName("all")}。
+ “把人拉回来。”{NeedGold(GetTagCount("$unit_hp0") * 12)} -> lying_cart_paid
+ “先欠着。” -> lying_cart_owed
+ 把人留下{if HasTag("$unit_alive"):（永远失去{GetTagCount("$unit_hp0")}人）|（旅途到此结束）} -> lying_left

== lying_cart_paid
路上尽是坑，车走得很慢。{SelectUnitName("lying")}头一个坐起来，问谁赢了。{AllReiviveUnit()}

== lying_cart_owed
他往车帮上刻了个数。车帮上全是数。{AddTag("cart_owed", GetTagCount("$unit_hp0"))}{AllReiviveUnit()}
“我会找到你们的。”他说，“总能碰上。”

== lying_backs
爬不起来的人，比早上重。谁也不知道为什么。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
今天是{SelectUnitName("all")}。有人说“别管我了”，不是真心话。
+ if fatigue < fatigueMax: 背着走{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_backs_carried
+ if fatigue >= fatigueMax: 拖也要拖走 -> lying_dragged
+ 把人留下{if HasTag("$unit_alive"):（永远失去{GetTagCount("$unit_hp0")}人）|（旅途到此结束）} -> lying_left

== lying_backs_carried
“我能走。”{SelectUnitName("lying")}每隔几步就说一遍。到了傍晚，是真的了。{AllReiviveUnit()}

== lying_spoon
勺里放一撮火药，点着，凑到鼻子底下。据说死人也能醒。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
还差一步的，是{SelectUnitName("all")}。
+ 点着勺子{NeedPowder(GetTagCount("$unit_hp0") * 6)} -> lying_spoon_lit
+ if fatigue < fatigueMax: 背着走{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 拖也要拖走 -> lying_dragged
+ 把人留下{if HasTag("$unit_alive"):（永远失去{GetTagCount("$unit_hp0")}人）|（旅途到此结束）} -> lying_left

== lying_spoon_lit
砰的一声。{SelectUnitName("lying")}站得笔直，朝勺子敬了个礼。{AllReiviveUnit()}{PlaySound("ignite_1")}

// Once the others have been told
== lying_again
cycle:
    - 灯不肯往前走。其实是提灯的人不肯，可看上去就是这样。
    - 你数了数，站着的人不够。又从另一头数起，还是不够。
    - “少了谁？”前面有人问，好像也可能谁都没少。
{SelectDeadUnit("all", 0)}还躺在后面的：{SelectUnitName("all")}。
+ if fatigue < fatigueMax: 背着走{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 拖也要拖走 -> lying_dragged
+ 把人留下{if HasTag("$unit_alive"):（永远失去{GetTagCount("$unit_hp0")}人）|（旅途到此结束）} -> lying_left

== lying_again_carried
cycle:
    - 背人的喘不过气，走在后面的闻着脚臭。大家轮着来。{AllReiviveUnit()}
    - 半路上，背上有一个打起了呼噜。叫人放心，也叫人来气。{AllReiviveUnit()}
    - 谁也不说话。后来，不知谁的背上冒出一句：“这儿往左。”{AllReiviveUnit()}

== lying_dragged
谁也没力气了，就把没有的力气也凑了出来。到了傍晚，已经分不清谁背的谁。{AllReiviveUnit()}{AllUnitSetHPPercent_NoHeal(0.3)}

== lying_left
cycle:
    - 你们没有回头。据说这样好受些。
    - 有人把斗篷留在那儿，自己一直冷到天亮。

// ---- The way back from a lost fight. Each in a row is dearer, and the next price is told.
== way_back
if HasTag("TUTORIAL"):
    -> END
else if GetTagCount("lost_in_a_row") > 3 and GetTagCount("$unit_alive") > 1:
    -> way_back_enough
else if fatigue >= fatigueMax and not HasTag("$unit_hp0"):
    -> way_back_out_of_breath
else if GetTagCount("lost_in_a_row") == 3 and HasTag("$unit_alive"):
    -> way_back_warned
else if HasTag("$unit_hp0"):
    -> END
else:
    -> ran_whole

// Nobody lies there.
== ran_whole
cycle:
    - 提着灯可跑不快。每个人都找到了点什么：一块石头、一截树根，或者谁的胳膊肘。{AddFatigue(5)}
    - 喘过气来，你们先数淤青，再数袋子。袋子少了一个，可谁也没拿过它。{AddPowder(-6)}
    - “本来可以留下的。”有人摸着钱袋说。钱倒是留下了一些。{AddGold(-6)}

== way_back_out_of_breath
谁也没有力气跑了。重的先扔。扔完才发现，都是值钱的。{AllUnitSetHPPercent_NoHeal(0.5)}{AddGold(-15)}{AddPowder(-15)}
if GetTagCount("lost_in_a_row") == 3:
    -> way_back_warned

== way_back_warned
下一次歇脚时，有人扳着指头数：一连三回了。{SelectAliveUnit("enough", 1)}{AddFatigue(5)}
“再有一回，我就回家。”{SelectUnitName("enough")}说。

== way_back_enough
if HasTag("$has_selectunit:enough") and not HasTag("$unit_hp0"):
    这一回，没有人出声数。
else:
    这一回，没有人出声数。{SelectAliveUnit("enough", 1)}
“本来想看看烽火点起来的。”{SelectUnitName("enough")}说着，放下背包，“给我写信。”
+ 道个别 -> way_back_home
+ “就再试一回。”{NeedGold(GetTagCount("lost_in_a_row") * 10)} -> way_back_paid

== way_back_home
{SelectUnitName("enough")}只带走了勺子，在头一个弯口挥了挥手。大家也挥，挥得久了一点。{SelectUnit_Delete_exit("enough")}
还有一个人，也在看回家的路。

== way_back_paid
“就这一回。”{SelectUnitName("enough")}说着，把金币塞进左脚的靴子。

// ---- Who has lost is taken in, where song_lost doesn't wait.
== taken_in_soup
random:
    - 门口站着个女人，手里拿着汤勺。“我是给打赢的人煮的。”她说，“他们没从这儿过。”
    - 房子前，一个女人搅着一口大得过头的锅。“本来是庆功用的。”她说，“还没有人来。”
    - 一个女人在路边摆了张桌子，还铺了桌布。“给打赢的人准备的。”她说，“他们说高兴得吃不下。”
+ 喝汤 -> taken_in_soup_eat
+ 睡觉 -> taken_in_soup_sleep

== taken_in_soup_eat
if not HasTag("$unit_alive"):
    -> taken_in_soup_nobody
就是普通的汤。打赢的人喝起来，不过响一点。{HealAllUnit(0.4)}{AddFatigue(-10)}{PlaySound("soup")}

== taken_in_soup_nobody
谁也坐不起来。她把碗放在地上，等着。{SelectDeadUnit("salt", 1)}
+ 陪她等 -> taken_in_soup_salt

== taken_in_soup_salt
“淡了。”{SelectUnitName("salt")}说着坐了起来。{SelectUnit_Reivie("salt")}{PlaySound("soup")}

== taken_in_soup_sleep
她连床都铺好了。输了的人躺上去，也一样软。{AddFatigue(-20)}

== taken_in_game
if GetChapter() == 2 and HasTag("$playedencounter:black_pines_start"):
    松树下，烧炭人家的两个孩子拿松果玩打仗。谁赢已经说好了，就缺一支打输的军队。
else:
    路边有两个孩子在玩打仗。谁赢已经说好了，就缺一支打输的军队。
+ 输给他们 -> taken_in_game_lose
+ 教他们怎么赢 -> taken_in_game_win

== taken_in_game_lose
你们一个接一个倒下去。草地很软，而且吃晚饭以前谁也不许起来。{AddFatigue(-12)}{HealAllUnit(0.2)}

== taken_in_game_win
你们拿石子当兵，讲给他们听。讲到一半，才看出是哪儿错了。他们给了一瓶药水，算是学费。{AddPotion(1)}

== taken_in_barn
~ RequestNextEncounter("taken_in_barn_road")
cycle:
    - 有人把谷仓开着，还留了灯。干草上躺着另一些打输的人。加在一起，人倒不少。{AddBattleSlot("swordman", 2)}
    - 栅栏门上挂着块木板：“给下一批打输的人。”里面有干草，有满满一罐水，还有个同样睡不着的老兵。
    - 不等你们开口，农夫就指了指放干草的阁楼。早上，他和儿子一人拿着一把草叉站在那儿。他们从来没输过。{AddBattleSlot("people", 2)}
{AddFatigue(-12)}{HealAllUnit(0.3)}{SelectSite_AbleMove("wild", "folk_king,spoken_for")}{SelectSite_SetCount(1)}

== taken_in_barn_road
if GetSelectSiteCount() == 0:
    -> END
那儿有人知道一段路，没有人埋伏。{ViewMap(true)}{ChangeSite("site_camp", 1)}{AddLabel("spoken_for")}{HighlightSite(true)}{MoveMapCameraAutoMoveTime()}

// The man with the cart comes for what he was promised.
== cart_bill
拐过弯，那个拉车的站在路边。你们的数他也带来了。
+ 还他{NeedGold(GetTagCount("cart_owed") * 18)} -> cart_bill_paid
+ 替他拉一天车{NeedFatigue(20)} -> cart_bill_pulled
+ “什么数？” -> cart_bill_denied

== cart_bill_paid
他用袖子擦了擦。那个数还看得见，不过得知道的人才看得见。

== cart_bill_pulled
他坐在车上，头一回从那儿看这条路。“当心坑。”他说。

== cart_bill_denied
他把拉回来的人一个个看过去，什么也没说。{AddTag("cruel", 1)}
if GetBattleSlot("people") > 0:
    到了早上，跟着你们的人有几个跟他走了。{RemoveBattleSlot_exit("people", 2)}
else:
    然后他拉着空车从旁边过去。路上尽是坑，走得很慢。

// ---- Driven back by a lord. Before each of them burns a fire for those who try again; who was driven back twice is
// offered another way.
== turned_bridge_king
if GetTagCount("$playedencounter:turned_bridge_king") > 1:
    -> turned_bridge_king_again
“欢迎再来。”掠夺者之王在背后喊，“十五枚。”
拐过最后一个弯，烧着一堆火，是给从他那儿回来的人烧的。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    有人敲了敲你们腰上的药瓶。“还满着呢。”
else if arrow_fire + arrow_thunder > 0:
    有人摸了⁠摸绑着火药的箭。“还是凉的。”
else:
    有人挪了挪，让出个位子。

== turned_bridge_king_again
“又是你们。”掠夺者之王说着，叫人记下来，“老主顾可以赊账。”{SelectAliveUnit("pledge", 1)}
他把你们挨个看了一遍。“付清以前，{SelectUnitName("pledge")}留在我这儿。”
+ 回火堆去 -> turned_bridge_king_fire
+ if GetTagCount("$unit_alive") > 1: 签字，留个人作押 -> turned_bridge_king_owed

== turned_bridge_king_fire
你们坐过的地方还热着。没有人问怎么样。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_bridge_king_owed
~ RequestNextEncounter("ash_moor_end_owed")
人头、木板、磨损，你们一项项签了字。他动着嘴唇，看了两遍。{SelectUnit_Delete_exit("pledge")}{OnTag("bridge_owed")}{PlaySound("quill")}
“这下你们非回来不可了。”他说着，叫人端来晚饭。饭也记在账上。{HealAllUnit(0.4)}

== bridge_bill
一个拿石板的男孩追了你们三天。“桥钱。”他喘着说，“五十。我的鞋也跑穿了。”
+ 把桥钱付了{NeedGold(50)} -> bridge_bill_paid
+ “再记一天。”（疲劳25%） -> bridge_bill_more

== bridge_bill_paid
他把金币一枚枚咬过，退回一枚，太软了。“不然他又要叫我跑一趟。”{AddGold(1)}
if SelectUnitCount("pledge") > 0:
    然后他吹了声口哨。{SelectUnitName("pledge")}拿着收据，从拐弯那边走了过来。{AddUnit(GetSelectUnitID("pledge", 0))}

== bridge_bill_more
他记下了。到了早上，他不见了，你们的靴子也不见了。他那双鞋端端正正摆在那儿，给你们大家穿。{AddFatigue(25)}

== turned_forest_mistress
if GetTagCount("$playedencounter:turned_forest_mistress") > 1:
    -> turned_forest_mistress_again
没有人追来。在松林里，这才叫糟。
树稀一点的地方烧着一堆火。围着坐的人，个个背朝着火。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    有人敲了敲你们腰上的药瓶。“还满着呢。”
else if arrow_fire + arrow_thunder > 0:
    有人摸了⁠摸绑着火药的箭。“还是凉的。”

== turned_forest_mistress_again
一⁠把刀钉在你们面前的树上。刀下有行字，刚刻的：“别人可以过去。哼歌的留下。”{SelectAliveUnit("hums", GetTagCount("bridge_owed") + 1)}
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1:
    大家都看着{SelectUnitName("hums")}。
else:
    细想起来，你们个个都哼歌。
+ 回火堆去 -> turned_forest_mistress_fire
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1: 道个别 -> turned_forest_mistress_hums

== turned_forest_mistress_fire
你们背朝着火坐下。坐下就明白了。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_forest_mistress_hums
~ RequestNextEncounter("black_pines_end_passed")
“我不哼歌呀。”有人说。你们给{SelectUnitName("hums")}留下毯子，带走了火药。{AddPowder(30)}{SelectUnit_Delete_exit("hums")}{OnTag("pines_hums")}
那歌声还响了很久。没有刀飞来。在这片林子里，头一回睡得着。{HealAllUnit(0.4)}{AddFatigue(-15)}

== turned_village_mistress
if GetTagCount("$playedencounter:turned_village_mistress") > 1:
    -> turned_village_mistress_again
“出去也算一次。”飞刀夫人说着，用粉笔在你们袖子上画了一道。
一个没了房子的地窖里烧着火。坐在那儿的人，个个都有一道。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    有人敲了敲你们腰上的药瓶。“还满着呢。”
else if arrow_fire + arrow_thunder > 0:
    有人摸了⁠摸绑着火药的箭。“还是凉的。”

== turned_village_mistress_again
“又添一道。”她说，“跟着你们的人没有门，我有几百扇。至于你们，把口袋里的留下，就放你们过去。”
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2):
    {SelectAliveUnit("door", GetTagCount("bridge_owed") + 1)}她把{SelectUnitName("door")}也算在里头。
+ 回火堆去 -> turned_village_mistress_fire
+ if not HasTag("bridge_owed") and GetBattleSlot("people") + GetBattleSlot("swordman") > 1: 让跟着的人领扇门 -> turned_village_mistress_doors
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2): 让他们领扇门 -> turned_village_mistress_doors
+ 掏空口袋{NeedGold(40 + GetTagCount("bridge_owed") * 80)} -> turned_village_mistress_purse

== turned_village_mistress_fire
地窖里的人一直热着你们的汤。他们早知道了。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_village_mistress_doors
~ RequestNextEncounter("low_villages_end_shut")
每人领到一扇门，还有一块放门的地方。他们随手把门关上，轻轻的，很有礼貌。{HealAllUnit(0.4)}{SelectUnit_Delete_exit("door")}{RemoveBattleSlot_exit("people", GetBattleSlot("people"))}{RemoveBattleSlot_exit("swordman", GetBattleSlot("swordman"))}

== turned_village_mistress_purse
~ RequestNextEncounter("low_villages_end_shut")
她把金币一枚枚记下，又称了火药。手下把推车挪开。“几号？”她已经在问下一批人了。{HealAllUnit(0.4)}{AddPowder(0 - GetPowder())}

== turned_gate
if GetTagCount("$playedencounter:turned_gate") > 1:
    -> turned_gate_again
城门没有开。城墙上，有人连窗子也关了。
墙下烧着一堆火，是给想再试一次的人留的。这条路上，数⁠它最老。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    有人敲了敲你们腰上的药瓶。“还满着呢。”
else if arrow_fire + arrow_thunder > 0:
    有人摸了⁠摸绑着火药的箭。“还是凉的。”

== turned_gate_again
火堆旁边，墙里流出水来，有股洗碗的味道。{SelectRelic("drain", 1)}
if HasTag("$reliccount"):
    墙后从前是厨房。下水道有一个瘦厨子那么宽。{SelectRelicName("drain")}比这还宽。
else if powder > 15:
    墙后从前是厨房。瘦一点的厨子钻得过下水道。火药可不喜欢。
else:
    瘦一点的厨子钻得过下水道。{SelectAliveUnit("below", 1)}{SelectUnitName("below")}钻不过。
+ 回火堆去 -> turned_gate_fire
+ if HasTag("$reliccount") or powder > 15 or GetTagCount("$unit_alive") > 1: 从下水道爬上去 -> turned_gate_drain

== turned_gate_fire
围着火的人，你们都认识了。连脚臭都认得。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_gate_drain
if SelectRelicCount("drain") > 0:
    推过，拉过，好话也说了。{SelectRelicName("drain")}还是留在了外头。{SelectRelic_Remove("drain")}{AddFatigue(15)}
else if powder > 15:
    那里头的雨是往上下的。你们的火药，现在是汤了。{AddPowder(0 - GetPowder())}{AddFatigue(15)}
else:
    {SelectUnitName("below")}在下面举着灯，照到最后一个人钻进去，自己留在了那里。{SelectUnit_Delete_exit("below")}{AddFatigue(15)}
然后你们就站在厨房里了，锅里还剩着东西。你们在城墙里面搭起帐篷。外面，他们还在等你们。{HealAllUnit(0.4)}

// ---- The second fire
== second_fire_arrows
if GetTagCount("fire_arrows") >= GetTagCount("$fail") + GetTagCount("$fail"):
    -> second_fire_arrows_none
cycle:
    - 背着一袋箭的老人一直跟在你们后头。“大多射得挺高。”他说。
    - “你们的，我单放着。”背口袋的老人说，“它们已经认得路了。”
    - 老人晃了晃口袋。口袋自己也晃了一下。
+ 三支箭{NeedGold(15)} -> second_fire_arrows_three
+ 拿火药换三支{NeedPowder(12)} -> second_fire_arrows_three
+ 回火边去 -> END

== second_fire_arrows_three
他把箭羽捋平。“它们也想再去一趟。”他说。{AddArrow(3)}{AddTag("fire_arrows", 1)}

== second_fire_arrows_none
口袋瘪了。“剩下的还在天上。”老人说，“射低点，我好捡。”

// Who sits there knows what it was that threw him back. One sleep for each lost fight.
== second_fire_sit
if GetChapter() == 1:
    if GetTagCount("$playedencounter:turned_bridge_king") > 1:
        那男人把另一条胳膊也吊上了。“这回举早了。”他说，“要等斧头到了眼前。”
    else:
        “他先吸气。”一个吊着胳膊的男人说，“然后是斧头，这时才举盾。我弄反了。”
else if GetChapter() == 2:
    if GetTagCount("$playedencounter:turned_forest_mistress") + GetTagCount("$playedencounter:turned_village_mistress") > 1:
        那女人把针递给你们。斗篷上的洞又多了。“不是她张开双臂的时候。”她说，“是刀飞出来的时候。”
    else:
        “她会张开双臂。”一个斗篷上满是小洞的女人说，“你还当她高兴呢。接着就该举盾了。”
else:
    if GetTagCount("$playedencounter:turned_gate") > 1:
        “第二排还在。”老兵说，“我去看过了。”
    else:
        “第一排后面还有第二排。”一个老兵说，“轮到第二排，我什么也没剩下。”
if GetTagCount("fire_slept") < GetTagCount("$fail"):
    + 把火添旺，睡一觉{NeedPowder(10)} -> second_fire_sit_warm
    + 守头一班夜 -> second_fire_sit_watch
    + 回火边去 -> END

== second_fire_sit_warm
火窜得有房子那么高。然后大家都睡了，脚是暖的，眉毛没了。{HealAllUnit(0.7)}{AddFatigue(-25)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}

== second_fire_sit_watch
你们望着黑暗。不知什么时候，有个不认识的人给大家都盖上了毯子。{HealAllUnit(0.4)}{AddFatigue(-12)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}
