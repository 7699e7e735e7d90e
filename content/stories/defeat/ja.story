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
    - 数えると、立っている者が足りない。反対側から数え直す。やはり足りない。
    - 「誰がいない」と前の者が訊く。誰もいなくなっていないこともある、というように。
{SelectDeadUnit("all", 0)}うしろに寝ているのは、{SelectUnitName("all")}。
+ if fatigue < fatigueMax: 背負っていく{NeedFatigue(GetTagCount("$unit_hp0") * 8)} -> lying_again_carried
+ if fatigue >= fatigueMax: 引きずってでも行く -> lying_dragged
+ 置いていく{if HasTag("$unit_alive"):（{GetTagCount("$unit_hp0")}人と永遠に別れる）|（旅はここで終わる）} -> lying_left

== lying_again_carried
cycle:
    - 背負う者は息が切れ、うしろを歩く者は足のにおいを嗅ぐ。交代でやる。{AllReiviveUnit()}
    - 途中で、背中のひとりがいびきをかく。安心もするし、腹も立つ。{AllReiviveUnit()}
    - 誰も口をきかない。そのうち、誰かの背中が言う。「そこ、左」{AllReiviveUnit()}

== lying_dragged
もう力は残っていない。だから皆、ない力を出し合う。夕方には、運んだ者と運ばれた者の区別がつかない。{AllReiviveUnit()}{AllUnitSetHPPercent_NoHeal(0.3)}

== lying_left
cycle:
    - 振り返らない。そのほうが楽だという。
    - 誰かが外套を掛けてくる。その者は朝まで震えている。

// ---- Nobody fell, and the fight was given up all the same.
== ran_whole
cycle:
    - 灯りは走るのに向かない。誰もが石か、木の根か、誰かの肘を見つけた。{DamageMulAllUnit(0.15)}{AddFatigue(20)}
    - 次の丘で痣を数え、それから袋を数える。袋がひとつ足りない。持っていた者は誰もいない。{DamageMulAllUnit(0.15)}{AddFatigue(16)}{AddPowder(-10)}
    - 「残れたのに」と誰かが膝をさすって言う。ほかの者は長靴の片方を探している。{DamageMulAllUnit(0.15)}{AddFatigue(16)}{AddGold(-10)}

// ---- Who has lost is taken in, where song_lost doesn't wait.
== taken_in_soup
random:
    - 戸口に、お玉を持った女が立っている。「勝った人たちに作ったのに」と女は言う。「通らないんだよ」
    - 家の前で、女が大きすぎる鍋をかき回している。「祝勝会のぶんだけど」と女は言う。「まだ誰も来ないんだよ」
    - 女が道ばたに食卓を出している。布まで掛けてある。「勝った人たちのだよ。胸がいっぱいで入らないってさ」
+ 食べる -> taken_in_soup_eat
+ 眠る -> taken_in_soup_sleep

== taken_in_soup_eat
if not HasTag("$unit_alive"):
    -> taken_in_soup_nobody
ふつうの汁だ。勝った者は、もっと音を立てて食べる。それだけだ。{HealAllUnit(0.5)}{PlaySound("soup")}

== taken_in_soup_nobody
起き上がれる者がいない。女は椀を地面に置いて、待つ。{SelectDeadUnit("salt", 1)}
+ 一緒に待つ -> taken_in_soup_salt

== taken_in_soup_salt
「塩が足りない」と{SelectUnitName("salt")}が言って、起き上がる。{SelectUnit_Reivie("salt")}{PlaySound("soup")}

== taken_in_soup_sleep
寝床まで用意してあった。負けた者が寝ても、同じように柔らかい。{AddFatigue(-35)}

== taken_in_game
if GetChapter() == 2 and HasTag("$playedencounter:black_pines_start"):
    松の下で、炭焼きの子がふたり、松かさで戦ごっこをしている。勝つほうは決まっている。負ける軍隊が足りない。
else:
    塀の陰で、子どもがふたり、戦ごっこをしている。勝つほうは決まっている。負ける軍隊が足りない。
+ 負けてやる -> taken_in_game_lose
+ 勝ち方を教える -> taken_in_game_win

== taken_in_game_lose
ひとりずつ倒れてやる。草は柔らかく、晩飯まで起きてはいけないそうだ。{AddFatigue(-25)}{HealAllUnit(0.3)}

== taken_in_game_win
石を兵隊にして説明する。半分ほどで、どこで間違えたのかわかる。ふたりは、お礼に薬をひとつくれる。{UpgradeRandom(1)}{AddPotion(1)}

== taken_in_barn
~ ChangeSiteOne1("wild", "folk_king", "site_camp")
cycle:
    - 誰かが納屋を開けて、灯までつけてある。藁の上に、ほかの負けた者たちがいる。合わせると、けっこうな数だ。{AddBattleSlot("swordman", 3)}
    - 木戸に板が掛かっている。「次に負けた方へ」。中には藁と、いっぱいの水がめと、やはり眠れない老いた教官がいる。{UpgradeRandom(1)}
    - 訊く前に、農夫が干し草の二階を指さす。朝になると、息子たちと熊手を四本持って立っている。負けたことがないそうだ。{AddBattleSlot("people", 4)}
誰も待ち伏せていない道も、ひとつ知っているという。{AddFatigue(-25)}{HealAllUnit(0.4)}{ChangeSiteOne2("", "", "")}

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
    朝になると、ついてきた者が何人か、男について行っている。{RemoveBattleSlot_exit("people", 2)}
else:
    それから、空の荷車を引いて通りすぎる。穴が多いので、ずいぶんゆっくりだ。

// ---- Driven back by a lord. Before each of them burns a fire for those who try again; who was driven back twice is
// offered another way.
== turned_bridge_king
if GetTagCount("$playedencounter:turned_bridge_king") > 1:
    -> turned_bridge_king_again
「またどうぞ」と略奪者の王がうしろから叫ぶ。「十五枚だ」
最後の角を曲がると、火が燃えている。あそこから戻った者のための火だ。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」
else:
    誰かが詰めてくれる。

== turned_bridge_king_again
「また来たな」と略奪者の王が言い、書きとめさせる。「お得意様には、つけも利く」
+ 火に戻る -> turned_bridge_king_fire
+ 署名して渡る -> turned_bridge_king_owed

== turned_bridge_king_fire
座っていたところが、まだ温かい。どうだったかと訊く者はいない。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}

== turned_bridge_king_owed
~ RequestNextEncounter("ash_moor_end_owed")
頭数と、板と、そのすり減りと、火薬ひと樽に署名する。王は唇を動かしながら、二度読む。{AddPowder(40)}{OnTag("bridge_owed")}{PlaySound("quill")}
「では、また来ないとな」と王が言い、晩飯を出させる。それも帳面につける。{HealAllUnit(0.4)}

== bridge_bill
石板を持った少年が、三日も追いかけてきた。「橋の」と息を切らす。「五十枚。靴も、もうだめ」
+ 橋の代金を払う{NeedGold(50)} -> bridge_bill_paid
+ 「もう一日つけておけ」（疲労25） -> bridge_bill_more

== bridge_bill_paid
少年は金貨を一枚ずつ噛み、一枚返してくる。柔らかすぎるそうだ。「これだと、また行かされるから」{AddGold(1)}

== bridge_bill_more
少年は書く。朝になると、姿がない。こちらの長靴もない。少年の靴が一足、きちんと揃えてある。{AddFatigue(25)}

== turned_forest_mistress
if GetTagCount("$playedencounter:turned_forest_mistress") > 1:
    -> turned_forest_mistress_again
誰も追ってこない。松の森では、そのほうが悪い。
木がまばらなところで、火が燃えている。皆、火に背を向けて座っている。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_forest_mistress_again
目の前の木に短刀が刺さる。その下に、彫りたての字がある。「ほかの者は通れ。鼻歌は残れ」{SelectAliveUnit("hums", 1)}
皆が{SelectUnitName("hums")}を見る。
+ 火に戻る -> turned_forest_mistress_fire
+ if GetTagCount("$unit_alive") > 1: 別れを言う -> turned_forest_mistress_hums
+ if GetTagCount("$unit_alive") < 2: 裸足で通る（疲労50） -> turned_forest_mistress_barefoot

== turned_forest_mistress_fire
火に背を向けて座る。座ってみると、わけがわかる。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}

== turned_forest_mistress_hums
~ RequestNextEncounter("black_pines_end_passed")
「鼻歌なんか歌わない」と{SelectUnitName("hums")}は言い、荷を皆に残して、行く。{AddPowder(30)}{SelectUnit_Delete_exit("hums")}{OnTag("pines_hums")}
その声は長いこと聞こえている。短刀は飛んでこない。この森で、初めて眠れる。{HealAllUnit(0.4)}{AddFatigue(-15)}

== turned_forest_mistress_barefoot
~ RequestNextEncounter("black_pines_end_passed")
三日かかる。松葉も、刃といえば刃だ。{AddFatigue(50)}

== turned_village_mistress
if GetTagCount("$playedencounter:turned_village_mistress") > 1:
    -> turned_village_mistress_again
「出ていくのも一回」と刃の女主人が言い、こちらの袖に白墨で線を一本引く。
家のない地下室で、火が燃えている。そこに座る者は皆、線が一本ある。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_village_mistress_again
「線が、また一本」と女主人が言う。「ついてきた者たちには戸がない。私には何百もある。おまえたちは、懐のものを置けば通す」
+ 火に戻る -> turned_village_mistress_fire
+ if GetBattleSlot("people") + GetBattleSlot("swordman") > 1: ついてきた者に戸をやる -> turned_village_mistress_doors
+ 懐を空にする -> turned_village_mistress_purse

== turned_village_mistress_fire
地下室では、こちらの汁を温めてあった。わかっていたのだ。{SelectSite_EndSite(1)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}

== turned_village_mistress_doors
~ RequestNextEncounter("low_villages_end_shut")
ひとりに一枚、戸と、それを立てる場所。皆、うしろ手に閉める。礼儀正しく、静かに。{HealAllUnit(0.4)}{RemoveBattleSlot_exit("people", GetBattleSlot("people"))}{RemoveBattleSlot_exit("swordman", GetBattleSlot("swordman"))}

== turned_village_mistress_purse
~ RequestNextEncounter("low_villages_end_shut")
女主人は金貨を一枚ずつ書きとめ、火薬を量る。手下が荷車をどける。「何番？」と、もう次の者に訊いている。{HealAllUnit(0.4)}{AddGold(0 - GetGold())}{AddPowder(0 - GetPowder())}

== turned_gate
if GetTagCount("$playedencounter:turned_gate") > 1:
    -> turned_gate_again
門は開かない。城壁の上で、誰かが窓まで閉める。
その下に、もう一度やる者たちの火がある。この街道でいちばん古い火だ。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}
if potion > 0:
    誰かが薬瓶を叩く。「まだいっぱいだ」
else if arrow_fire + arrow_thunder > 0:
    誰かが火薬の矢に触れる。「まだ冷たい」

== turned_gate_again
火の横の城壁から、水が流れ出ている。洗い物の匂いがする。{SelectRelic("drain", 1)}
if HasTag("$reliccount"):
    その奥は台所だった。下水の幅は、痩せた料理人ひとりぶん。{SelectRelicName("drain")}は、それより広い。
else:
    その奥は台所だった。痩せた料理人なら、下水を通れる。火薬は嫌がるだろう。
+ 火に戻る -> turned_gate_fire
+ 下水を這い上がる -> turned_gate_drain

== turned_gate_fire
火を囲む者は、もう皆知っている。足の匂いまで知っている。{SelectSite_EndSite(2)}{ChangeSite("site_second_fire", 1)}{GoToSite("", "")}

== turned_gate_drain
if SelectRelicCount("drain") > 0:
    押して、引いて、頼んでもみる。{SelectRelicName("drain")}は外に残る。{SelectRelic_Remove("drain")}{AddFatigue(15)}
else:
    中では、雨が下から来る。火薬入れの中身は、もう汁だ。{AddPowder(0 - GetPowder())}{AddFatigue(15)}
そして、台所に立っている。鍋には、まだ何か残っている。城壁の内側に天幕を張る。外側では、こちらを待っている。{HealAllUnit(0.4)}

// ---- The second fire
== second_fire_arrows
cycle:
    - 矢の袋をしょった老人が、ずっとうしろにいた。「だいたい、いい高さだったよ。鳥ならね」
    - 「おたくのは別にしてある」と袋の老人が言う。「もう道を覚えてるからね」
    - 老人が袋を振る。袋も、ひとりで一度揺れる。
+ 矢を三本{NeedGold(15)} -> second_fire_arrows_three
+ 火薬で三本{NeedPowder(12)} -> second_fire_arrows_three
+ 火に戻る -> END

== second_fire_arrows_three
老人は羽根をなでつける。「こいつらも、もう一度行きたがってる」{AddArrow(3)}
+ 矢を三本{NeedGold(15)} -> second_fire_arrows_three
+ 火薬で三本{NeedPowder(12)} -> second_fire_arrows_three
+ 火に戻る -> END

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
炎が家ほどに上がる。それから皆、眠る。足は温かく、眉はない。{HealAllUnit(0.5)}{AddFatigue(-20)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}

== second_fire_sit_watch
闇を見ている。いつのまにか、知らない誰かが、全員に毛布を掛けてくれている。{HealAllUnit(0.25)}{AddFatigue(-8)}{AddTag("fire_slept", GetTagCount("$fail") - GetTagCount("fire_slept"))}
