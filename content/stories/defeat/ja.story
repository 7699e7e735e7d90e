// What a lost fight leads to.

// ---- Somebody still lies there when the band marches on. The price counts heads.
== lying_cart
戦場の端に、空の荷車を引いた男が立っている。こういう晩には、鼻が利くのだ。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
「まだ寝てるよ。おたくのだろう」と指さす先に、{SelectUnitName("all")}。
+ 「連れてきてくれ」{NeedGold(GetTagCount("$unit_hp0") * 12)} -> lying_cart_paid
+ 「つけにしてくれ」 -> lying_cart_owed
+ 置いていく{if HasTag("$unit_alive"):（{GetTagCount("$unit_hp0")}人と永遠に別れる）|（旅はここで終わる）} -> lying_left

== lying_cart_paid
道が穴だらけで、荷車はゆっくり来る。{SelectUnitName("lying")}が真っ先に身を起こし、どっちが勝ったと訊く。{AllReiviveUnit()}

== lying_cart_owed
男は荷車の横板に数を刻む。横板は数だらけだ。{AddTag("cart_owed", GetTagCount("$unit_hp0"))}{AllReiviveUnit()}
「取りに行くよ」と男は言う。「いつも会えるんだ、不思議と」

== lying_backs
起き上がれない者は、朝より重い。なぜかは誰も知らない。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
今日は、{SelectUnitName("all")}。「置いていけ」という声がする。本気ではない。
+ if fatigue < fatigueMax: 背負っていく{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_backs_carried
+ if fatigue >= fatigueMax: 引きずってでも行く -> lying_dragged
+ 置いていく{if HasTag("$unit_alive"):（{GetTagCount("$unit_hp0")}人と永遠に別れる）|（旅はここで終わる）} -> lying_left

== lying_backs_carried
「歩ける」と{SelectUnitName("lying")}が、何歩かごとに言う。夕方には、本当に歩いている。{AllReiviveUnit()}

== lying_spoon
匙に火薬をひとつまみ。火をつけて、鼻の下へ。死人も起きるという。{SelectDeadUnit("lying", 1)}{SelectDeadUnit("all", 0)}
ここに寝ているのは、死人の一歩手前だ。{SelectUnitName("all")}。
+ 匙に火をつける{NeedPowder(GetTagCount("$unit_hp0") * 6)} -> lying_spoon_lit
+ if fatigue < fatigueMax: 背負っていく{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 引きずってでも行く -> lying_dragged
+ 置いていく{if HasTag("$unit_alive"):（{GetTagCount("$unit_hp0")}人と永遠に別れる）|（旅はここで終わる）} -> lying_left

== lying_spoon_lit
ぽん、と鳴る。{SelectUnitName("lying")}が直立し、匙に敬礼する。{AllReiviveUnit()}{PlaySound("ignite_1")}

// Once the others have been told
== lying_again
cycle:
    - 灯が先へ行きたがらない。持っている者がそうなのだが、そう見える。
    - 数えると、立っている者が足りない。反対側から数え⁠直す。やはり足りない。
    - 「誰がいない」と前の者が訊く。誰もいなくなっていないこともある、というように。
{SelectDeadUnit("all", 0)}うしろに寝ているのは、{SelectUnitName("all")}。
+ if fatigue < fatigueMax: 背負っていく{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 引きずってでも行く -> lying_dragged
+ 置いていく{if HasTag("$unit_alive"):（{GetTagCount("$unit_hp0")}人と永遠に別れる）|（旅はここで終わる）} -> lying_left

== lying_again_carried
cycle:
    - 背負う者は息が切れ、うしろを歩く者は足の匂いを嗅ぐ。交代でやる。{AllReiviveUnit()}
    - 途中で、背中のひとりがいびきをかく。安心もするし、腹も立つ。{AllReiviveUnit()}
    - 誰も口をきかない。そのうち、誰かの背中が言う。「そこ、左」{AllReiviveUnit()}

== lying_dragged
もう力は残っていない。だから皆、ない力を出し合う。夕方には、運んだ者と運ばれた者の区別がつかない。{AllReiviveUnit()}{AllUnitSetHPPercent_NoHeal(0.3)}

== lying_left
cycle:
    - 振り返らない。そのほうが楽だという。
    - 誰かが外套を掛けてくる。その者は朝まで震えている。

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
    - 灯は走るのに向かない。誰もが石か、木の⁠根か、誰かの肘を見つけた。{AddFatigue(5)}
    - 息がつけると痣を数え、それから袋を数える。袋がひとつ足りない。持っていた者は誰もいない。{AddPowder(-6)}
    - 「残れたのに」と誰かが財布を探って言う。中身のいくらかは、残ったらしい。{AddGold(-6)}

== way_back_out_of_breath
走る息が、もう誰にもない。重いものから捨てる。捨ててみると、高いものばかりだ。{AllUnitSetHPPercent_NoHeal(0.5)}{AddGold(-15)}{AddPowder(-15)}
if GetTagCount("lost_in_a_row") == 3:
    -> way_back_warned

== way_back_warned
次の休みに、誰かが指を折る。これで続けて三度。{SelectAliveUnit("enough", 1)}{AddFatigue(5)}
「もう⁠一度こうなったら、家に帰る」と{SelectUnitName("enough")}が言う。

== way_back_enough
if HasTag("$has_selectunit:enough") and not HasTag("$unit_hp0"):
    今度は、誰も声に出して数えない。
else:
    今度は、誰も声に出して数えない。{SelectAliveUnit("enough", 1)}
「燃えるところを見たかった」と{SelectUnitName("enough")}が荷を下ろす。「手紙、待ってる」
+ 別れを言う -> way_back_home
+ 「もう⁠一度だけ」{NeedGold(GetTagCount("lost_in_a_row") * 10)} -> way_back_paid

== way_back_home
{SelectUnitName("enough")}は匙だけ持っていく。最初の角で手を振る。皆も振る。少し長すぎるほど。{SelectUnit_Delete_exit("enough")}
帰り道のほうを見ている者が、もうひとりいる。

== way_back_paid
「今回だけ」と{SelectUnitName("enough")}は言い、金貨を左の長靴に入れる。

// ---- Who has lost is taken in, where song_lost doesn't wait.
== taken_in_soup
random:
    - 戸口に、杓子を持った女が立っている。「勝った人たちに作ったのに」と女は言う。「通らないんだよ」
    - 家の前で、女が大きすぎる鍋をかき回している。「祝勝会のぶんだけど」と女は言う。「まだ誰も来ないんだよ」
    - 女が道ばたに食卓を出している。布まで掛けてある。「勝った人たちのだよ。胸がいっぱいで入らないってさ」
+ 食べる -> taken_in_soup_eat
+ 眠る -> taken_in_soup_sleep

== taken_in_soup_eat
if not HasTag("$unit_alive"):
    -> taken_in_soup_nobody
ふつうのスープだ。勝った者は、もっと音を立てて食べる。それだけだ。{HealAllUnit(0.4)}{AddFatigue(-10)}{PlaySound("soup")}

== taken_in_soup_nobody
起き上がれる者がいない。女は椀を地面に置いて、待つ。{SelectDeadUnit("salt", 1)}
+ 一緒に待つ -> taken_in_soup_salt

== taken_in_soup_salt
「塩が足りない」と{SelectUnitName("salt")}が言って、起き上がる。{SelectUnit_Reivie("salt")}{PlaySound("soup")}

== taken_in_soup_sleep
寝床まで用意してあった。負けた者が寝ても、同じように柔らかい。{AddFatigue(-20)}

== taken_in_game
if GetChapter() == 2 and HasTag("$playedencounter:black_pines_start"):
    松の下で、炭焼きの子が二人、松かさで戦ごっこをしている。勝つほうは決まっている。足りないのは、負ける軍隊だ。
else:
    道ばたで、子どもが二人、戦ごっこをしている。勝つほうは決まっている。足りないのは、負ける軍隊だ。
+ 負けてやる -> taken_in_game_lose
+ 勝ち方を教える -> taken_in_game_win

== taken_in_game_lose
ひとりずつ倒れてやる。草は柔らかく、晩飯まで起きてはいけないそうだ。{AddFatigue(-12)}{HealAllUnit(0.2)}

== taken_in_game_win
石を兵隊にして説明する。半分ほどで、どこで間違えたのかわかる。お礼にと、薬をひとつくれる。{AddPotion(1)}

== taken_in_barn
~ RequestNextEncounter("taken_in_barn_road")
cycle:
    - 誰かが納屋を開けて、灯までつけてある。藁の上に、ほかの負けた者たちがいる。合わせると、けっこうな数だ。{AddBattleSlot("swordman", 2)}
    - 木戸に板が掛かっている。「次に負けた方へ」。中には藁と、いっぱいの水がめと、やはり眠れない老いた古参兵がいる。
    - 訊く前に、農夫が干し草の二階を指さす。朝になると、息子と二人、三つ又を持って立っている。負けたことがないそうだ。{AddBattleSlot("people", 2)}
{AddFatigue(-12)}{HealAllUnit(0.3)}{SelectSite_AbleMove("wild", "folk_king,spoken_for")}{SelectSite_SetCount(1)}

== taken_in_barn_road
if GetSelectSiteCount() == 0:
    -> END
誰も待ち伏せていない道も、ひとつ知っているという。{ViewMap(true)}{ChangeSite("site_camp", 1)}{AddLabel("spoken_for")}{HighlightSite(true)}{MoveMapCameraAutoMoveTime()}

// The man with the cart comes for what he was promised.
== cart_bill
曲がり角に、あの荷車の男が立っている。こちらの数も持ってきている。
+ 払う{NeedGold(GetTagCount("cart_owed") * 18)} -> cart_bill_paid
+ 一日、荷車を引く{NeedFatigue(20)} -> cart_bill_pulled
+ 「何の数だ」 -> cart_bill_denied

== cart_bill_paid
男は袖で数をこする。まだ読める。知っている者になら。

== cart_bill_pulled
男は荷台に座る。そこから道を見るのは初めてだという。「穴に気をつけて」

== cart_bill_denied
男は、運んできた顔をひとつずつ見る。何も言わない。{AddTag("cruel", 1)}
if GetBattleSlot("people") > 0:
    朝になると、ついてきた者が何人か、男について⁠行っている。{RemoveBattleSlot_exit("people", 2)}
else:
    それから、空の荷車を引いて通りすぎる。穴が多いので、ずいぶんゆっくりだ。

// ---- Driven back by a lord. Before each of them burns a fire for those who try again; who was driven back twice is
// offered another way.
== turned_bridge_king
if GetTagCount("$playedencounter:turned_bridge_king") > 1:
    -> turned_bridge_king_again
「またどうぞ」と略奪者の王がうしろから叫ぶ。「十五枚だ」
最後の角を曲がると、火が燃えている。王のところから戻った者のための火だ。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」
else:
    誰かが詰めてくれる。

== turned_bridge_king_again
「また来たな」と略奪者の王が言い、書きとめさせる。「お得意様には、つけも利く」{SelectAliveUnit("pledge", 1)}
王はこちらの列を眺める。「払い⁠終わるまで、{SelectUnitName("pledge")}は預かる」
+ 火に戻る -> turned_bridge_king_fire
+ if GetTagCount("$unit_alive") > 1: 署名し、ひとり預ける -> turned_bridge_king_owed

== turned_bridge_king_fire
座っていたところが、まだ温かい。どうだったかと訊く者はいない。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_bridge_king_owed
~ RequestNextEncounter("ash_moor_end_owed")
頭数の分、板の分、すり減る分に署名する。王は唇を動かしながら、二度読む。{SelectUnit_Delete_exit("pledge")}{OnTag("bridge_owed")}{PlaySound("quill")}
「では、また来ないとな」と王が言い、晩飯を出させる。それも帳面につける。{HealAllUnit(0.4)}

== bridge_bill
石板を持った少年が、三日も追いかけてきた。「橋の」と息を切らす。「五十枚。靴も、もうだめ」
+ 橋の代金を払う{NeedGold(50)} -> bridge_bill_paid
+ 「もう一日つけておけ」（疲労25%） -> bridge_bill_more

== bridge_bill_paid
少年は金貨を一枚ずつ噛み、一枚返してくる。柔らかすぎるそうだ。「これだと、また行かされるから」{AddGold(1)}
if SelectUnitCount("pledge") > 0:
    それから口笛を吹く。{SelectUnitName("pledge")}が受取を持って、角を曲がってくる。{AddUnit(GetSelectUnitID("pledge", 0))}

== bridge_bill_more
少年は書く。朝になると、姿がない。こちらの長靴もない。少年の靴が一足、きちんと揃えてある。{AddFatigue(25)}

== turned_forest_mistress
if GetTagCount("$playedencounter:turned_forest_mistress") > 1:
    -> turned_forest_mistress_again
誰も追ってこない。松の森では、そのほうが怖い。
木がまばらなところで、火が燃えている。皆、火に背を向けて座っている。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_forest_mistress_again
目の前の木に短刀が刺さる。その下に、彫りたての字がある。「ほかの者は通れ。鼻歌は残れ」{SelectAliveUnit("hums", GetTagCount("bridge_owed") + 1)}
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1:
    皆が{SelectUnitName("hums")}を見る。
else:
    考えてみれば、鼻歌なら皆うたう。
+ 火に戻る -> turned_forest_mistress_fire
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1: 別れを言う -> turned_forest_mistress_hums

== turned_forest_mistress_fire
火に背を向けて座る。座ってみると、わけがわかる。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_forest_mistress_hums
~ RequestNextEncounter("black_pines_end_passed")
「鼻歌なんか、うたわないのに」と誰かが言う。{SelectUnitName("hums")}に毛布を残し、火薬は預かっていく。{AddPowder(30)}{SelectUnit_Delete_exit("hums")}{OnTag("pines_hums")}
その声は長いこと聞こえている。短刀は飛んでこない。この森で、初めて眠れる。{HealAllUnit(0.4)}{AddFatigue(-15)}

== turned_village_mistress
if GetTagCount("$playedencounter:turned_village_mistress") > 1:
    -> turned_village_mistress_again
「出ていくのも一回」と刃の女主人が言い、こちらの袖に白墨で線を一本引く。
家のない地下蔵で、火が燃えている。そこに座る者は皆、線が一本ある。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_village_mistress_again
「線が、また一本」と女主人が言う。「ついてきた者たちには戸がない。私には何百もある。おまえたちは、懐のものを置けば通す」
if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2):
    {SelectAliveUnit("door", GetTagCount("bridge_owed") + 1)}{SelectUnitName("door")}も、その数に入っている。
+ 火に戻る -> turned_village_mistress_fire
+ if not HasTag("bridge_owed") and GetBattleSlot("people") + GetBattleSlot("swordman") > 1: ついてきた者に戸をやる -> turned_village_mistress_doors
+ if GetTagCount("$unit_alive") > GetTagCount("bridge_owed") + 1 and (HasTag("bridge_owed") or GetBattleSlot("people") + GetBattleSlot("swordman") < 2): 戸を持たせてやる -> turned_village_mistress_doors
+ 懐を空にする{NeedGold(40 + GetTagCount("bridge_owed") * 80)} -> turned_village_mistress_purse

== turned_village_mistress_fire
地下蔵では、こちらのスープを温めてあった。わかっていたのだ。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_village_mistress_doors
~ RequestNextEncounter("low_villages_end_shut")
ひとりに一枚、戸と、それを立てる場所。皆、うしろ⁠手に閉める。礼儀正しく、静かに。{HealAllUnit(0.4)}{SelectUnit_Delete_exit("door")}{RemoveBattleSlot_exit("people", GetBattleSlot("people"))}{RemoveBattleSlot_exit("swordman", GetBattleSlot("swordman"))}

== turned_village_mistress_purse
~ RequestNextEncounter("low_villages_end_shut")
女主人は金貨を一枚ずつ書きとめ、火薬を量る。手下が荷車をどける。「何番？」と、もう次の者に訊いている。{HealAllUnit(0.4)}{AddPowder(0 - GetPowder())}

== turned_gate
if GetTagCount("$playedencounter:turned_gate") > 1:
    -> turned_gate_again
門は開かない。城壁の上で、誰かが窓まで閉める。
その下に、もう⁠一度やる者たちの火がある。この街道でいちばん古い火だ。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("way_back", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_gate_again
火の横の城壁から、水が流れ⁠出ている。洗い⁠物の匂いがする。{SelectRelic("drain", 1)}
if HasTag("$reliccount"):
    その奥は台所だった。下水の幅は、痩せた料理人ひとりぶん。{SelectRelicName("drain")}は、それより広い。
else if powder > 15:
    その奥は台所だった。痩せた料理人なら、下水を通れる。火薬は嫌がるだろう。
else:
    痩せた料理人なら、下水を通れる。{SelectAliveUnit("below", 1)}{SelectUnitName("below")}には無理だ。
+ 火に戻る -> turned_gate_fire
+ if HasTag("$reliccount") or powder > 15 or GetTagCount("$unit_alive") > 1: 下水を這い上がる -> turned_gate_drain

== turned_gate_fire
火を囲む者は、もう皆知っている。足の匂いまで知っている。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire_again", 1)}{GoToSite("way_back", "")}

== turned_gate_drain
if SelectRelicCount("drain") > 0:
    押して、引いて、頼んでもみる。{SelectRelicName("drain")}は外に残る。{SelectRelic_Remove("drain")}{AddFatigue(15)}
else if powder > 15:
    中では、雨が下から降る。火薬入れの中身は、もうスープだ。{AddPowder(0 - GetPowder())}{AddFatigue(15)}
else:
    {SelectUnitName("below")}は最後のひとりが入るまで下から照らし、そこに残る。{SelectUnit_Delete_exit("below")}{AddFatigue(15)}
そして、台所に立っている。鍋には、まだ何か残っている。城壁の内側に天幕を張る。外側では、こちらを待っている。{HealAllUnit(0.4)}

// ---- The second fire
== second_fire_arrows
if GetTagCount("fire_arrows") >= GetTagCount("$fail") + GetTagCount("$fail"):
    -> second_fire_arrows_none
cycle:
    - 矢の袋をしょった老人が、ずっとうしろにいた。「だいたい、いい高さだったよ。鳥ならね」
    - 「おたくのは別にしてある」と袋の老人が言う。「もう道を覚えてるからね」
    - 老人が袋を振る。袋も、ひとりで一度揺れる。
+ 矢を三本{NeedGold(15)} -> second_fire_arrows_three
+ 火薬で三本{NeedPowder(12)} -> second_fire_arrows_three
+ 火に戻る -> END

== second_fire_arrows_three
老人は羽根をなでつける。「こいつらも、もう⁠一度行きたがってる」{AddArrow(3)}{AddTag("fire_arrows", 1)}

== second_fire_arrows_none
袋はぺしゃんこだ。「残りはまだ上にいる」と老人が言う。「もっと低く射ってくれりゃ、拾ってくるよ」

// Who sits there knows what it was that threw him back. One sleep for each lost fight.
== second_fire_sit
if GetChapter() == 1:
    if GetTagCount("$playedencounter:turned_bridge_king") > 1:
        男は、もう片方の腕も吊っている。「今度は早すぎた」と言う。「斧が目の前に来てからだ」
    else:
        「あいつは、まず息を吸う」と、腕を吊った男が言う。「次が斧で、そこで盾だ。おれは逆にやった」
else if GetChapter() == 2:
    if GetTagCount("$playedencounter:turned_forest_mistress") + GetTagCount("$playedencounter:turned_village_mistress") > 1:
        女が針を貸してくれる。外套の穴が増えている。「腕を広げた時じゃないの。短刀が飛んだ時」
    else:
        「あの女、腕を広げるの」と、外套が小さな穴だらけの女が言う。「喜んでるのかと思うでしょ。その次が盾」
else:
    if GetTagCount("$playedencounter:turned_gate") > 1:
        「二列目は、まだいる」と老兵が言う。「見に行ってきた」
    else:
        「一列目のうしろに、二列目がいる」と老兵が言う。「わしは、二列目のぶんを残していなかった」
if GetTagCount("fire_slept") < GetTagCount("$fail"):
    + 火を大きくして眠る{NeedPowder(10)} -> second_fire_sit_warm
    + 最初の見張りに立つ -> second_fire_sit_watch
    + 火に戻る -> END

== second_fire_sit_warm
炎が家の高さまで上がる。それから皆、眠る。足は温かく、眉はない。{HealAllUnit(0.7)}{AddFatigue(-25)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}

== second_fire_sit_watch
闇を見ている。いつのまにか、知らない誰かが、全員に毛布を掛けてくれている。{HealAllUnit(0.4)}{AddFatigue(-12)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}
