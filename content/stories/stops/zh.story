// What lies beside any road: warm ash, small shrines, old mines.

// Left at the mill.
== camp_sleeper
一个男人睡在暖灰里，帽子盖着脸。“到磨坊往左。”他说着梦话，脚一动一动的。
旁边的石板上写着：“请别叫醒我。我正在回家的路上。”
+ 小声说话 -> camp_sleeper_quiet
+ 把灯拨亮{NeedPowder(8)} -> camp_sleeper_light
+ 叫醒他 -> camp_sleeper_dark

== camp_sleeper_quiet
一整晚，大家都压低嗓子说话。没人吵架，没人唱歌，也没人问还有多远。
“快到了。”半夜里他说。你们好几个星期没睡得这么香了。{AddFatigue(-24)}

== camp_sleeper_light
“还给我留着灯呢。”他说着，脚步快了起来。后来脚停了，还蹭了蹭鞋底。{PlaySound("lantern_lit")}
他起来叠好毯子。“现在我认得路了。”他说。跟你们是同一条路。{AddBattleSlot("people", 1)}{AddFatigue(-14)}

== camp_sleeper_dark
他坐起来，看了你们很久。“我的手都摸到门闩了。”他说。
然后他又躺下，从头走起。{AddFatigue(-8)}

// It keeps going until enough people come.
== camp_fence
一个男孩在余火四周拉了根绳子。“一只脚一个铜板。”他说，“靴子请脱掉，我得数。”
+ 按脚数付钱{NeedGold(5)} -> camp_fence_paid
+ 待在绳子外面 -> camp_fence_outside
+ “攒钱做什么？” -> camp_fence_wood

== camp_fence_wood
“买柴，烧火。”他早就算好了：只要来的人够多，火就能一直烧，烧到来的人够多为止。
+ 按脚数付钱{NeedGold(5)} -> camp_fence_paid
+ 给他捡些柴来{NeedFatigue(6)} -> camp_fence_pile
+ 待在绳子外面 -> camp_fence_outside

== camp_fence_paid
他数了一遍，又数了一遍。是单数。{PlaySound("coins_wood")}
他把你们挨个看了一圈。他很有礼貌，没有问。{AddFatigue(-26)}

== camp_fence_outside
绳子外面也暖和，只要把身子探过去。大家都探着。
快天亮时，有人探过了头。加收一个鼻子。{AddGold(-1)}{AddFatigue(-14)}

== camp_fence_pile
他绕着柴堆走了一圈，重新算了⁠算：整整一个星期，没人来也够。
然后他解开绳子，在篝火旁坐下。他自己还从没坐过。{AddFatigue(-24)}{AddTag("kind", 1)}

// Everybody wants to.
== camp_log
篝火旁有根木头，正好坐。有人在上面刻了字：“请不要烧它。谁都想烧。”
+ 坐下 -> camp_log_seat
+ 烧了它 -> camp_log_burnt
+ 往下读 -> camp_log_names

== camp_log_seat
大家挤一挤，刚好坐得下。这么一挤，就谁也没有冷的那一边了。
难怪它还在这儿。{AddFatigue(-20)}

== camp_log_burnt
它烧了一整夜，一点噼啪声都没有，想必晾了好些年。{AddFatigue(-28)}{AddTag("cruel", 1)}
早饭是站着吃的。路上来了个背重包的人，四下找了找什么，然后看着你们。

== camp_log_names
下面一行行，写的是没有烧它的人。中间有一行工整的字：“七个人。后背全是冷的。”
+ 把名字刻在下面 -> camp_log_signed
+ 烧了它 -> camp_log_burnt

== camp_log_signed
这一夜很冷。能跟这么好的一群人一起挨冻，倒是难得。{AddFatigue(-14)}{HealAllUnit(0.2)}

// A pity about the beans.
== camp_bowls
篝火旁围着一圈盛满的碗，不多不少，一人一碗。每只碗上都放着张写了名字的纸条。
不是你们的名字。
+ 坐下来吃 -> camp_bowls_eaten
+ 把纸条翻过来 -> camp_bowls_back
+ if GetAbleAddBattleSlot("swordman") > 1: 等他们回来{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_back
“要是半夜还没回来，就请吃了吧。豆子怪可惜的。”
已经过了半夜。这年头，多半都过了半夜。
+ 坐下来吃 -> camp_bowls_eaten
+ if GetAbleAddBattleSlot("swordman") > 1: 等他们回来{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_eaten
这一晚，你们就用那些名字互相叫。坐在“老安塞姆”位子上的人得了个垫子，还得讲发大水的故事。{AddFatigue(-16)}{HealAllUnit(0.15)}{PlaySound("spoon")}
有个人问，这名字能不能不还。

== camp_bowls_waited
快天亮时，回来了两个人。他们看着还满满的碗，又看着你们：手放在膝上，坐在碗前。
“我们本来不止两个。”一个人说着，把纸条收进口袋。两人跟你们一起吃，一起上路。{HealAllUnit(0.15)}{AddBattleSlot("swordman", 2)}

// They are warm. For a goose that is enough.
== camp_goose
一只鹅坐在余火上，像孵蛋那样。一共九块，红红的。{SelectAliveUnit("goose", 1)}
热乎乎的。对一只鹅来说，这就有盼头了。
+ 围着它躺下 -> camp_goose_round
+ if HasTag("$unit_alive"): “{SelectUnitName("goose")}，把它抱开。” -> camp_goose_lifted
+ 晚饭吃鹅 -> camp_goose_supper

== camp_goose_round
它把你们一个个看过去，将一边翅膀挪开了一点。这条路上，没有比这儿更暖的地方。{AddFatigue(-24)}
早上，有一块火炭裂开了。它看着你们，好像这事你们也有份。

== camp_goose_lifted
试到第三次才成。你们围火坐下，它在你们身后站了一夜，数着。{SelectUnit_Damage("goose", 0.1)}{AddFatigue(-32)}{CheckAndViewUnitAbility(GetSelectUnitID("goose", 0))}

== camp_goose_supper
一会儿就熟了。它本来就坐在火上。{HealAllUnit(0.35)}{AddTag("cruel", 1)}
到了半夜，余火凉了。九块都凉了。

// Nobody wanted to be the first.
== camp_cards
篝火旁摆着一局牌，四手，全扣着。中间是钱。灰还热着，却一个人也没有。
+ 把钱拿走 -> camp_cards_money
+ 看看牌 -> camp_cards_bad
+ 离远一点坐下 -> camp_cards_off

== camp_cards_bad
四手全是烂牌。怪不得谁也不肯先亮。
他们大概是一个接一个，捡柴去了。
+ 把钱拿走 -> camp_cards_money
+ 重新发一局{NeedGold(6)} -> camp_cards_dealt
+ 离远一点坐下 -> camp_cards_off

== camp_cards_money
刚把钱数完，四个男人抱着柴回来了。“谁赢了？”一个人问。{PlaySound("coins_wood")}
“我们。”四个人一齐松了口气。{AddGold(10)}{AddFatigue(-10)}

== camp_cards_dealt
你们跟四个空位子打。左边那个把把都赢。规矩就是规矩，钱都推到了它面前。
早上，钱不见了。篝火旁放着四抱柴。{AddFatigue(-32)}

== camp_cards_off
一夜安安静静。时不时有人朝那边瞄一眼，看有没有谁出了牌。{AddFatigue(-20)}
不知什么时候成了五手牌，谁也没看见是谁发的。你们这手也是烂牌。

// One tub.
== camp_bath
余火旁边有只浴桶，满满的，冒着热气。没有人会为了好玩，把这东西背这么远。{SelectAliveUnit("bath", 1)}
桶只有一只，人有好几个。
+ if HasTag("$unit_alive"): “{SelectUnitName("bath")}先洗。” -> camp_bath_turns
+ 一起进去 -> camp_bath_all
+ 只洗衣服 -> camp_bath_washing

== camp_bath_turns
头一个洗的是澡，最后一个泡的是汤。{SelectUnit_AddHP("bath", 0.5)}{AddFatigue(-18)}{PlaySound("soup")}{CheckAndViewUnitAbility(GetSelectUnitID("bath", 0))}
中间不知从哪一个起，再没人说水真舒服了。

== camp_bath_all
挤得下，只要谁也不吸气。
接着有人笑了。桶散了，火灭了。你们暖烘烘、黑乎乎地躺在暗处，过了一个钟头，最后一个人才笑完。{AddFatigue(-22)}

== camp_bath_washing
你们裹着毯子围火坐着，像一群老国王。{AddFatigue(-14)}
桶底有九枚金币、一个顶针、一颗牙。忘了掏口袋的，你们不是头一批。{AddGold(9)}

// Six are worn smooth.
== camp_stones
旧火堆边围着七块石头。六块磨得光光的。第七块还像头一天那么糙。
if HasTag("$or($unit_alive:unit_captain;$unit_alive:unit_captain_back)"):
    玛拉站在它旁边。她总是站着。
+ 坐那块糙的 -> camp_stones_sat
+ 把它翻过来{NeedFatigue(3)} -> camp_stones_rolled
+ 空着它 -> camp_stones_free

== camp_stones_sat
坐着硌人。可只有从这儿才看得见其余每一块，还有它们后面的路。
过了一个钟头，你站了起来。站着看得更清楚。{AddFatigue(-16)}{HealAllUnit(0.25)}

== camp_stones_rolled
底下有六个人刻的字，各是各的笔迹：“队长，坐会儿吧。”
再下面，是一行工整的字：“明天。”{AddFatigue(-24)}

== camp_stones_free
大家在六块石头上挤着坐。第七块，谁也没提。
早上，石头全结了霜，只有一块没有。{AddFatigue(-20)}{HealAllUnit(0.1)}

// How small is it?
== shrine_small
这里供着管小事的圣人。石头上写着他管什么：扣子、打嗝、乳牙。“再大的恕不受理。”
+ 求一双干脚 -> shrine_small_feet
+ 求烽火 -> shrine_small_beacon
+ if HasTag("$unit_hp0"): 求他叫醒一个人 -> shrine_small_fallen

== shrine_small_feet
到了晚上，每个人都有一只脚是干的。左脚。{AddFatigue(-28)}{AddTag("shrine", 1)}
两只，大概就算大事了。

== shrine_small_beacon
小小的屋檐下变得很静。你竖起拇指量了量。从这儿看，烽火小得根本看不见。{HealAllUnit(0.3)}{AddTag("shrine", 1)}
回头一看，石头上多了两个字。石粉还在往下掉。

== shrine_small_fallen
“可这个子不小啊。”有人小声说。你们把担架放在石头前面。躺着，倒不大看得出来。
圣人好像也这么看。{AllReiviveUnit()}{AddTag("shrine", 1)}

// They are still cheap.
== shrine_advance
一个女人在给丈夫点蜡烛。丈夫站在旁边吃苹果。
“他没死。”她说，“可现在蜡烛便宜。”
+ 每人点一支{NeedGold(8)} -> shrine_advance_each
+ 问丈夫感觉如何 -> shrine_advance_husband
+ “那您的由谁来点？” -> shrine_advance_hers

== shrine_advance_each
蜡烛排成一排烧着。灭了一支。大家你看我，我看你。{PlaySound("lantern_out")}
“是风。”女人说着，用自己那支把它重新点上，“这回不算。”{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}

== shrine_advance_husband
“有人惦记着，挺好。”他说。她掸掉他外套上的渣子，理了⁠理领子，又把蜡烛扶正。
他还有一个苹果，让你们带着路上吃。{HealAllUnit(0.15)}{AddTag("shrine", 1)}

== shrine_advance_hers
她从没想过这个。她看了看他。
他放下苹果，拿起一支蜡烛，点了三次才点着，蜡油滴了一袖子。她看着他，好像他在盖房子。{AddFatigue(-12)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

// He looks as bright as he can.
== shrine_stand_in
小小的屋檐下没有灯，只有一个脸洗得很干净的男孩。“我替灯值班。”他说，“等有了油就不用了。”
人们在他面前放了些李子。
+ 照规矩鞠个躬 -> shrine_stand_in_bow
+ 点一盏真的{NeedPowder(8)} -> shrine_stand_in_real
+ 拿几个李子 -> shrine_stand_in_plums

== shrine_stand_in_bow
他坐直了身子，尽量亮一点。
走到下一个弯，你回头看了看。还真看得见他。没想到。{AddFatigue(-10)}{HealAllUnit(0.1)}{AddTag("shrine", 1)}

== shrine_stand_in_real
他冲着灯眨了眨眼。“那我现在做什么？”你说，他可以回家了。{PlaySound("lantern_lit")}
他跑了。又跑回来拿李子，分了一半给你们，再跑。{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

== shrine_stand_in_plums
他什么也没说，只是暗了一点。{HealAllUnit(0.15)}{AddTag("cruel", 1)}

// What people leave behind.
== shrine_jars
人们把不想要的东西装进罐子，留在这座神龛的架子上。“怕水。”“怕鹅。”“怕黑”的有四十罐。
+ 把自己的也留下 -> shrine_jars_left
+ 打开怕鹅的那罐 -> shrine_jars_geese
+ 看看罐子后面 -> shrine_jars_behind

== shrine_jars_left
每个人对着罐子说句悄悄话，扎紧盖子。之后你们像小孩一样，边走边唱。{AddFatigue(-34)}{AddTag("shrine", 1)}
到了第一条沟，才知道那东西本来有什么用。{DamageMulAllUnit(0.08)}

== shrine_jars_geese
起先什么事也没有。后来篱笆上有个白的东西，等回过神来，大家已经跑出了半里地。{AddFatigue(5)}
是件衬衫。你们回去拿，口袋里有钱。{AddGold(16)}

== shrine_jars_behind
最里头有个落满灰的小瓶。标签上写着：“勇气。到家发现还有。”{AddPotion(1)}{AddTag("shrine", 1)}

// The second one has been widened, twice.
== shrine_slots
神龛上有两个口子，一个收感谢，一个收抱怨。第二个凿宽过两回。
+ 投一句谢谢{NeedGold(5)} -> shrine_slots_thanks
+ 抱怨天太黑 -> shrine_slots_dark
+ 绕到后面去 -> shrine_slots_back

== shrine_slots_thanks
钱币掉了好久。然后一片安静，像是有人在找眼镜。
口子里伸出一只手，摸索着找到你的手。它只是想握一握。{AddFatigue(-8)}{HealAllUnit(0.3)}{AddTag("shrine", 1)}

== shrine_slots_dark
过了一阵，递出来一张纸条，墨还没干：“我们也注意到了。”{PlaySound("page")}
就这一句。比想的管用。{AddFatigue(-28)}{AddTag("shrine", 1)}

== shrine_slots_back
后面坐着个老太太，墨水一直染到胳膊肘。“我只管回信。”她说。
你们替她削好了笔。她把没钱的人投进来的东西给了你们。{AddPotion(1)}{AddTag("shrine", 1)}

// There is always one by the door.
== trade_keg
if gold < 18 or GetTagCount("$visitsite") == GetTagCount("keg_at"):
    -> END
{AddTag("keg_at", GetTagCount("$visitsite") - GetTagCount("keg_at"))}
cycle:
    - 刚要走，一只小火药桶滚过来，碰到了靴子。“便宜卖。”店主说，“搁在这儿，只会绊着我。”
    - 店主拍拍火药桶，像在拍一匹马。“从来没炸过。”又补了一句，“一次都没有。”
    - 门边放着两只桶。“小的卖给小心的人，”店主说，“大的卖给跑得快的人。”
+ 小桶，火药10{NeedGold(18)} -> trade_keg_small
+ 大桶，火药30{NeedGold(50)} -> trade_keg_big
+ 空手上路 -> END

== trade_keg_small
十斤火药，一个提手。{AddPowder(10)}
+ 再来一桶{NeedGold(18)} -> trade_keg_last
+ 够了 -> END

== trade_keg_last
那是最后一桶。店主闭上眼睛，在店里走了一圈，什么也没绊着。{AddPowder(10)}

== trade_keg_big
得两个人抬。还有一个人提着灯，走得远远的。{AddPowder(30)}

// What they have for somebody without powder, or without potions.
== trade_bonesetter
if gold < 9:
    -> END
“不过金币够沉。”接骨的老婆婆指指队里最疼的那条膝盖，又伸出了手。
+ 把膝盖交给她{NeedGold(9)} -> trade_bonesetter_knee
+ 膝盖就这样吧 -> END

== trade_bonesetter_knee
她把九枚金币压在膝盖上，整个人靠了上去。咔的一声，像踩断枯枝。这下人人都来排队。{AddFatigue(-16)}

== trade_mine
“你们自己的手呢？”矿上的女人问，“按钟点算。”她车里有一桶火药，一直没人来取。
+ 下去挖一个钟头{NeedFatigue(15)} -> trade_mine_dug
+ 买下那桶，火药20{NeedGold(18)} -> trade_mine_keg
+ 继续赶路 -> END

== trade_mine_dug
井下的沙漏，装的是碎石子。总算漏完了，她拿火药付账。{AddPowder(14)}

== trade_mine_keg
订货的是个叼烟斗的人。{AddPowder(20)}

== trade_deserters
if gold < 14 or GetAbleAddBattleSlot("swordman") == 0:
    -> END
车旁边还站着第三个逃兵。“我不喝。”他说，“我想领饷。”
+ 给他发饷{NeedGold(14)} -> trade_deserters_paid
+ “我们也想。” -> END

== trade_deserters_paid
他把金币一枚一枚咬过，然后站直了身子。六年来头一回。{AddBattleSlot("swordman", 1)}

// Each of them has missed once.
== trade_fletcher
一个老人低头看着地面走过来。他专捡射偏的箭，拿来卖。
“它们吃过教训了。”老人说。
+ 买三支{NeedGold(15)} -> trade_fletcher_three
+ “射中的呢？” -> trade_fletcher_hit
+ “有两支是我们的。” -> trade_fletcher_ours

== trade_fletcher_three
“这回要射谁，别告诉它们。”老人说，“会紧张。”{AddArrow(3)}

== trade_fletcher_hit
“那些不卖。它们尝到甜头了。”他腰间的袋子里，有什么在笃笃地敲。
+ 连袋子一起买{NeedGold(26)} -> trade_fletcher_sack
+ 买三支射偏的{NeedGold(15)} -> trade_fletcher_three
+ 继续赶路 -> END

== trade_fletcher_sack
从没用过这么好的箭。只是谁也不肯走在袋子前面。{AddArrow(6)}
到傍晚，每个人都挨扎了一下。这不怪谁。{DamageMulAllUnit(0.08)}

== trade_fletcher_ours
老人看了看箭羽。“还真是。”他把箭还给你们，“这支在池塘里，这支在你们身后。”
作为交换，你们帮他找箭找到天黑。弓手们一句话也没说。{AddArrow(2)}{AddFatigue(14)}

// Whoever buys from the one needn't come to the other.
== trade_brothers
两辆车背对背停在路上。父亲死后，哥哥分到了绷带，弟弟分到了那些人手。
“在他那儿买，就别来我这儿。”两个人同时说。
+ 去绷带那辆车 -> trade_brothers_left
+ 去人手那辆车 -> trade_brothers_right
+ “你们在吵什么？” -> trade_brothers_axle

== trade_brothers_left
另一个砰地关上了车门。听得出来，他常这么关。
~ RequestNextEncounter("store_brother_left")

== trade_brothers_right
另一个砰地关上了车门。听得出来，他常这么关。
~ RequestNextEncounter("store_brother_right")

== trade_brothers_axle
为了一根车轴。整个下午，你们扛着它在两人中间来来回回，当作证据。很沉。{AddFatigue(12)}
最后他们站到了路的同一边，冲着你们嚷。两兄弟好几年没挨得这么近了。{AddPotion(1)}{AddTag("kind", 1)}
+ 去绷带那辆车
    ~ RequestNextEncounter("store_brother_left")
+ 去人手那辆车
    ~ RequestNextEncounter("store_brother_right")
+ 继续赶路 -> END

// The day shift is late.
== mine_shift
深处居然有光。六个拿镐的人抬起头。“我们是夜班的。”年纪最大的说，“白班的迟到了。”{PlaySound("hammer_far")}
+ “我们就是白班的。” -> mine_shift_day
+ “再没有白天了。” -> mine_shift_night
+ 买下挖好的{NeedGold(15)} -> mine_shift_bought

== mine_shift_day
他们把还热着的镐塞到你们手里，唱着⁠歌上去了。你们站在那儿，总不能说走就走。
于是一直挖到直不起腰。{AddPowder(62)}{AddFatigue(22)}{AddTag("kind", 1)}

== mine_shift_night
一下子静了。年纪最大的掰着手指算，不够，又掰别人的。
“那就是加班。”他说，“六年。”他们从来没这么阔过。为了庆祝，送了你们一桶。{AddPowder(42)}

== mine_shift_bought
腾出了地方，他们很高兴。上一趟车还是六年前的冬天来的。{AddPowder(62)}
“跟上面说一声，我们还在。”年纪最大的说，“可别催他们。”

// It is a very deep mine.
== mine_echo
你朝矿井里喊了一声，想听听有多深。传回来的不是你的声音。“有人吗？”是个女人。
这口井很深。那声回音走了六年。
+ 接着听 -> mine_echo_kegs
+ “有。我们在。” -> mine_echo_answer
+ 爬下去{NeedFatigue(18)} -> mine_echo_down

== mine_echo_kegs
“桶就留下吧。”那声音在跟谁说，“放在梯子底下。后来的人会高兴的。”
你们很高兴。{AddPowder(52)}

== mine_echo_answer
听得见它往下落，还在往下落。{AddFatigue(-30)}{HealAllUnit(0.3)}
再过六年，会有人站在这儿朝黑处喊一声，觉得不那么孤单。

== mine_echo_down
底下全是还没找到出口的声音。有人听了笑话在笑。有人数到七。{PlaySound("rope")}
你们能背多少背多少，谁也不说话。说了，也只会挡它们的路。{AddPowder(66)}

// If it stops, run.
== mine_canary
矿口的笼子里，一只金丝雀在唱歌。下面挂着块牌子：“它一停，就跑。”
第一桶刚装满，它停了。
+ 跑 -> mine_canary_run
+ 接着挖 -> mine_canary_dig
+ 自己唱 -> mine_canary_song

== mine_canary_run
凡是自己不会跑的，全扔下了。火药桶自己滚着跟了出来。到了外面，大家抱成一团，数人头。{AddPowder(40)}
金丝雀正吃得满嘴都是。

== mine_canary_dig
random:
    - 你们缩着脖子挖。桶全装满了，它又唱起来。刚才是在吃饭。{AddPowder(62)}
    - 灯变蓝了。后来只记得大家都躺在外面，而它又在唱。{AddPowder(30)}{DamageMulAllUnit(0.15)}

== mine_canary_song
更深的地方，有个一直在刮的东西停了下来，听着。
你们会三首歌。你们挖得飞快。{AddPowder(48)}{AddFatigue(14)}
