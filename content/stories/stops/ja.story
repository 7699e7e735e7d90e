// What lies beside any road: warm ash, small shrines, old mines.

// Left at the mill.
== camp_sleeper
温かい灰の中で、男が帽子を顔にのせて眠っている。「水車小屋を左」と寝言を言い、足を動かす。
横の石板に「起こさないでください。家に帰るところです」とある。
+ 小声で話す -> camp_sleeper_quiet
+ 灯を明るくする{NeedPowder(8)} -> camp_sleeper_light
+ 起こす -> camp_sleeper_dark

== camp_sleeper_quiet
皆、ひと⁠晩じゅう⁠小声で話す。喧嘩も歌もない。あとどのくらいかと訊く者もいない。
「もうすぐだ」と真夜中に男が言う。こんなによく眠れたのは何週間ぶりだろう。{AddFatigue(-24)}

== camp_sleeper_light
「灯をつけて待っていたのか」。足が速くなる。やがて止まり、靴の泥を落とす。{PlaySound("lantern_lit")}
男は起きて毛布を畳む。「道がわかった」。こちらと同じ道だ。{AddBattleSlot("people", 1)}{AddFatigue(-14)}

== camp_sleeper_dark
男は身を起こし、こちらを長いこと見る。「戸に手をかけたところだった」
それからまた横になり、初めから歩き直す。{AddFatigue(-8)}

// It keeps going until enough people come.
== camp_fence
男の子が熾火のまわりに縄を張っている。「足一本、銅貨一枚。長靴は脱いでください。数えるので」
+ 足の数だけ払う{NeedGold(5)} -> camp_fence_paid
+ 縄の外にいる -> camp_fence_outside
+ 「何のために貯めてる？」 -> camp_fence_wood

== camp_fence_wood
「薪を買うんです。火にくべる薪」。計算はできている。人がたくさん来れば、火はもつ。人がたくさん来るまで。
+ 足の数だけ払う{NeedGold(5)} -> camp_fence_paid
+ 薪を集めてくる{NeedFatigue(6)} -> camp_fence_pile
+ 縄の外にいる -> camp_fence_outside

== camp_fence_paid
男の子は数え、もう⁠一度数える。奇数だ。{PlaySound("coins_wood")}
並んだ顔をひととおり眺める。行儀がいいので、訊きはしない。{AddFatigue(-26)}

== camp_fence_outside
縄の外も温かい。身を乗り出せば。皆、乗り出す。
明け方、誰かが乗り出しすぎる。鼻ひとつぶん、勘定が増える。{AddGold(-1)}{AddFatigue(-14)}

== camp_fence_pile
男の子は薪の山をひと⁠回りし、計算し直す。まるまる一週間。誰も来なくても。
それから縄をほどき、火のそばに座る。座ってみるのは初めてだ。{AddFatigue(-24)}{AddTag("kind", 1)}

// Everybody wants to.
== camp_log
火のそばに、座るのによさそうな丸太がある。こう刻んである。「燃やさないでください。皆、燃やしたいのです」
+ 座る -> camp_log_seat
+ 燃やす -> camp_log_burnt
+ 続きを読む -> camp_log_names

== camp_log_seat
詰めれば、ちょうど全員が座れる。詰めれば、寒い⁠側がなくなる。
まだここにあるわけがわかる。{AddFatigue(-20)}

== camp_log_burnt
ひと⁠晩、はぜもせずに燃える。何年も乾いていたのだろう。{AddFatigue(-28)}{AddTag("cruel", 1)}
朝は立ったまま食べる。重い荷を背負った人が道をやってきて、何かを探し、それからこちらを見る。

== camp_log_names
その下に、燃やさなかった者の名が並んでいる。半ばあたりに、几帳面な字で「七名。背中が七つ寒かった」
+ その下に名を刻む -> camp_log_signed
+ 燃やす -> camp_log_burnt

== camp_log_signed
寒い夜だ。これほどいい仲間と過ごす寒い夜は、めったにない。{AddFatigue(-14)}{HealAllUnit(0.2)}

// A pity about the beans.
== camp_bowls
火のまわりに、なみなみとよそった椀が並んでいる。ちょうど人数分だ。どれにも名前を書いた紙がのっている。
知らない名前ばかりだ。
+ 座って食べる -> camp_bowls_eaten
+ 紙を裏返す -> camp_bowls_back
+ if GetAbleAddBattleSlot("swordman") > 1: 帰りを待つ{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_back
「真夜中までに戻らなければ食べてください。豆がもったいないので」
真夜中は過ぎている。近ごろは、たいてい過ぎている。
+ 座って食べる -> camp_bowls_eaten
+ if GetAbleAddBattleSlot("swordman") > 1: 帰りを待つ{NeedFatigue(14)} -> camp_bowls_waited

== camp_bowls_eaten
ひと⁠晩、その名前で呼びあう。「アンゼルム爺さん」の席の者は敷物をもらい、洪水の話をさせられる。{AddFatigue(-16)}{HealAllUnit(0.15)}{PlaySound("spoon")}
その名前のままでいていいか、と訊く者がいる。

== camp_bowls_waited
明け方、二人が戻ってくる。まだいっぱいの椀を見て、その前で膝に手を置いて座っている一行を見る。
「もっといたんです」とひとりが言い、紙を懐にしまう。二人は一緒に食べ、一緒に発つ。{HealAllUnit(0.15)}{AddBattleSlot("swordman", 2)}

// They are warm. For a goose that is enough.
== camp_goose
がちょうが古い熾火の上に座っている。卵を抱くように。九つ、赤く光っている。{SelectAliveUnit("goose", 1)}
温かい。がちょうが望みをかけるには、それで足りる。
+ まわりに寝ころぶ -> camp_goose_round
+ if HasTag("$unit_alive"): 「{SelectUnitName("goose")}、どかしてくれ」 -> camp_goose_lifted
+ 夕食はがちょうにする -> camp_goose_supper

== camp_goose_round
がちょうはひとりずつ眺め、片方の羽を少しよけてくれる。この道でいちばん温かい場所だ。{AddFatigue(-24)}
朝、熾火がひとつ割れている。がちょうがこちらを見る。あなたたちにも関わりがある、という目で。

== camp_goose_lifted
三度目でうまくいく。皆が火を囲む。がちょうはひと⁠晩じゅううしろに立って、数えている。{SelectUnit_Damage("goose", 0.1)}{AddFatigue(-32)}{CheckAndViewUnitAbility(GetSelectUnitID("goose", 0))}

== camp_goose_supper
すぐに焼ける。もう火の上に座っていたのだから。{HealAllUnit(0.35)}{AddTag("cruel", 1)}
真夜中、熾火は冷えている。九つとも。

// Nobody wanted to be the first.
== camp_cards
火のそばに、札が四人分伏せてある。真ん中には金。灰は温かいのに、誰もいない。
+ 金を取る -> camp_cards_money
+ 札をめくる -> camp_cards_bad
+ 少し離れて座る -> camp_cards_off

== camp_cards_bad
四人とも、ひどい手だ。それで誰も先に見せたがらなかった。
ひとりずつ、薪を取りに行ったらしい。
+ 金を取る -> camp_cards_money
+ 札を配り直す{NeedGold(6)} -> camp_cards_dealt
+ 少し離れて座る -> camp_cards_off

== camp_cards_money
数え⁠終えたところへ、男が四人、薪を抱えて戻ってくる。「誰が勝った」とひとりが訊く。{PlaySound("coins_wood")}
「こちらだ」。四人がそろって息をつく。{AddGold(10)}{AddFatigue(-10)}

== camp_cards_dealt
空いた四つの席を相手に打つ。左の席が毎回勝つ。筋を⁠通して、金はそちらへ押しやる。
朝、金はない。火のそばに薪が四かかえ⁠置いてある。{AddFatigue(-32)}

== camp_cards_off
静かな夜だ。ときどき誰かが札のほうをうかがう。そろそろ誰か出しただろうか、と。{AddFatigue(-20)}
いつのまにか手札が五人分ある。誰が配ったのかは、誰も見ていない。こちらの手もひどい。

// One tub.
== camp_bath
熾火の横に風呂桶がある。湯がいっぱいで、湯気が立っている。道楽でこんなものをここまで運ぶ者はいない。{SelectAliveUnit("bath", 1)}
桶はひとつ、人は何人もいる。
+ if HasTag("$unit_alive"): 「{SelectUnitName("bath")}が先だ」 -> camp_bath_turns
+ 全員で入る -> camp_bath_all
+ 洗濯だけする -> camp_bath_washing

== camp_bath_turns
最初の者は湯に入る。最後の者はスープに入る。{SelectUnit_AddHP("bath", 0.5)}{AddFatigue(-18)}{PlaySound("soup")}{CheckAndViewUnitAbility(GetSelectUnitID("bath", 0))}
その⁠間のどこかで、いい湯だと言う者がいなくなる。

== camp_bath_all
入れる。誰も息を吸わなければ。
そこで誰かが笑う。桶がはじけ、火が消える。真っ暗な中、温かく真っ黒になって寝ころび、最後のひとりが笑いやむまで一時間かかる。{AddFatigue(-22)}

== camp_bath_washing
皆、毛布をかぶって火を囲む。年老いた王様の寄り合いのようだ。{AddFatigue(-14)}
桶の底に金貨が九枚、指ぬきがひとつ、歯が一本。ポケットを空け忘れたのは、こちらが初めてではない。{AddGold(9)}

// Six are worn smooth.
== camp_stones
古い焚き火のまわりに石が七つある。六つはすり減って滑らかだ。七つ目だけ、最初の日のままざらついている。
if HasTag("$or($unit_alive:unit_captain;$unit_alive:unit_captain_back)"):
    マイラがその横に立つ。マイラはいつも立っている。
+ ざらついた石に座る -> camp_stones_sat
+ 石を転がしてみる{NeedFatigue(3)} -> camp_stones_rolled
+ 空けておく -> camp_stones_free

== camp_stones_sat
座りにくい石だ。だが、ほかの石がみな見えるのはここだけだ。その向こうの道も見える。
一時間して立ち上がる。立ったほうが、よく見える。{AddFatigue(-16)}{HealAllUnit(0.25)}

== camp_stones_rolled
裏に、六人分の字で刻んである。「隊長も座ってください」
その下に、几帳面な字で「明日」{AddFatigue(-24)}

== camp_stones_free
六つの石に詰めて座る。七つ目のことは、誰も口にしない。
朝、石はどれも霜をかぶっている。ひとつを除いて。{AddFatigue(-20)}{HealAllUnit(0.1)}

// How small is it?
== shrine_small
小さなことの聖者がまつられている。受け持ちは石に刻んである。ボタン、しゃっくり、乳歯。「これより大きいものはご⁠遠慮ください」
+ 足が乾くよう願う -> shrine_small_feet
+ 狼煙がともるよう願う -> shrine_small_beacon
+ if HasTag("$unit_hp0"): 倒れた仲間を頼む -> shrine_small_fallen

== shrine_small_feet
夜になると、皆の足が片方だけ乾いている。左足だ。{AddFatigue(-28)}{AddTag("shrine", 1)}
両方だと、大きかったのだろう。

== shrine_small_beacon
小さな屋根の下がしんとする。親指を立てて測ってみる。ここからだと、狼煙は小さすぎてまったく見えない。{HealAllUnit(0.3)}{AddTag("shrine", 1)}
振り返ると、石の言葉がひとつ増えている。石の粉がまだ落ちている。

== shrine_small_fallen
「でも、背が高いぞ」と誰かがささやく。担架を石の前に下ろす。寝ていれば、それほど目立たない。
聖者もそう見たらしい。{AllReiviveUnit()}{AddTag("shrine", 1)}

// They are still cheap.
== shrine_advance
女が夫のために蝋燭をともしている。夫は横に立って、りんごを食べている。
「死んじゃいないわ」と女が言う。「でも、今なら蝋燭が安いから」
+ 人数分ともす{NeedGold(8)} -> shrine_advance_each
+ 夫に気分を訊く -> shrine_advance_husband
+ 「あなたの分は誰が？」 -> shrine_advance_hers

== shrine_advance_each
蝋燭が並んで燃える。ひとつ消える。皆、互いの顔を見る。{PlaySound("lantern_out")}
「風よ」と女は言い、自分の火でつけ直す。「今のは数に入らない」{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}

== shrine_advance_husband
「大事にされてるよ」と夫は言う。女は外套のくずを払い、襟を直し、ついでに蝋燭も直す。
りんごはもうひとつある。道中に、とくれる。{HealAllUnit(0.15)}{AddTag("shrine", 1)}

== shrine_advance_hers
女は考えたこともなかった。夫を見る。
夫はりんごを置き、蝋燭を手に取る。三度目でようやくつき、袖に蝋が垂れる。女は、家でも建てているかのように見守っている。{AddFatigue(-12)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

// He looks as bright as he can.
== shrine_stand_in
小さな屋根の下に灯はなく、顔をきれいに洗った男の子がいる。「代わりです。油が来るまでの」
前に、すももが供えてある。
+ 皆がするように拝む -> shrine_stand_in_bow
+ 本物をともす{NeedPowder(8)} -> shrine_stand_in_real
+ すももを少し取る -> shrine_stand_in_plums

== shrine_stand_in_bow
男の子は背筋を伸ばし、できるだけ明るい顔をする。
次の曲がり角で振り返る。けっこうよく見える。思ってもみなかった。{AddFatigue(-10)}{HealAllUnit(0.1)}{AddTag("shrine", 1)}

== shrine_stand_in_real
男の子は灯を見て目をしばたたく。「じゃあ、ぼくはどうすれば」。帰っていい、と教える。{PlaySound("lantern_lit")}
走っていく。すももを取りに戻り、半分くれて、また走っていく。{AddFatigue(-10)}{HealAllUnit(0.35)}{AddTag("shrine", 1)}{AddTag("kind", 1)}

== shrine_stand_in_plums
男の子は何も言わない。少し暗くなるだけだ。{HealAllUnit(0.15)}{AddTag("cruel", 1)}

// What people leave behind.
== shrine_jars
この祠の棚に、人は手放したいものを壺に入れて置いていく。「水がこわい」「がちょうがこわい」。「暗いのがこわい」は四十ある。
+ 自分たちのも置く -> shrine_jars_left
+ がちょうの壺を開ける -> shrine_jars_geese
+ 壺の奥を見る -> shrine_jars_behind

== shrine_jars_left
ひとりずつ壺にささやき、蓋を縛る。それからは子どものように、歌いながら歩く。{AddFatigue(-34)}{AddTag("shrine", 1)}
最初の溝で、あれが何の役に⁠立っていたのかを知る。{DamageMulAllUnit(0.08)}

== shrine_jars_geese
しばらくは何も起きない。やがて柵の上に白いものが見え、気がつくと全員ずいぶん走っている。{AddFatigue(5)}
シャツだった。取りに戻る。ポケットに金が入っている。{AddGold(16)}

== shrine_jars_behind
いちばん奥に、埃をかぶった小瓶がある。札に「勇気。家に帰ったら、まだあった」{AddPotion(1)}{AddTag("shrine", 1)}

// The second one has been widened, twice.
== shrine_slots
祠に穴が二つある。ひとつはお礼、ひとつは苦情。苦情のほうは、二度広げてある。
+ お礼を入れる{NeedGold(5)} -> shrine_slots_thanks
+ 暗いと苦情を言う -> shrine_slots_dark
+ 裏へ回ってみる -> shrine_slots_back

== shrine_slots_thanks
硬貨が長いこと落ちていく。それから静かになる。誰かが眼鏡を探しているように。
穴から手が出てきて、こちらの手をさぐる。握手がしたかっただけだ。{AddFatigue(-8)}{HealAllUnit(0.3)}{AddTag("shrine", 1)}

== shrine_slots_dark
しばらくして紙切れが出てくる。インクはまだ乾いていない。「こちらでも気づいております」{PlaySound("page")}
それだけだ。思ったより、ほっとする。{AddFatigue(-28)}{AddTag("shrine", 1)}

== shrine_slots_back
裏に老婆が座っている。肘までインクで真っ黒だ。「あたしは返事だけ」と言う。
羽根ペンを削ってやる。老婆は、金のない人が入れていったものをくれる。{AddPotion(1)}{AddTag("shrine", 1)}

// There is always one by the door.
== trade_keg
if gold < 18 or GetTagCount("$visitsite") == GetTagCount("keg_at"):
    -> END
{AddTag("keg_at", GetTagCount("$visitsite") - GetTagCount("keg_at"))}
cycle:
    - 行きかけたところへ、小さな火薬樽が転がってきて長靴に当たる。「安くしとくよ」と店主が言う。「ここに置いても、つまずくだけだから」
    - 店主が、馬でもなでるように樽をなでる。「爆ぜたことはない」。それから言い⁠足す。「一度もだ」
    - 戸口に樽が二つある。「小さいのは用心深い客に、大きいのは足の速い客に」と店主が言う。
+ 小さい樽、火薬10{NeedGold(18)} -> trade_keg_small
+ 大きい樽、火薬30{NeedGold(50)} -> trade_keg_big
+ 買わずに出る -> END

== trade_keg_small
火薬が十斤、取っ手がひとつ。{AddPowder(10)}
+ もうひとつ{NeedGold(18)} -> trade_keg_last
+ これで足りる -> END

== trade_keg_last
それが最後の樽だった。店主は目をつぶり、店を端から端まで歩いてみる。何にもつまずかない。{AddPowder(10)}

== trade_keg_big
二人で担ぐ。もうひとりは灯を持って、ずっと遠くを歩く。{AddPowder(30)}

// What they have for somebody without powder, or without potions.
== trade_bonesetter
if gold < 9:
    -> END
「でも金貨は重いからね」と骨接ぎの老婆が言う。隊でいちばん痛む膝を指し、それから手を出す。
+ 膝をまかせる{NeedGold(9)} -> trade_bonesetter_knee
+ 膝はこのままでいい -> END

== trade_bonesetter_knee
老婆は九枚を膝にのせ、体重をかける。枯れ⁠枝の折れる音がする。すると、皆が並びはじめる。{AddFatigue(-16)}

== trade_mine
「手は空いてるかい。一時間いくらだい」と坑道の女が訊く。荷車の中に、誰も取りに来ない火薬樽がある。
+ 一時間掘る{NeedFatigue(15)} -> trade_mine_dug
+ 樽を買う、火薬20{NeedGold(18)} -> trade_mine_keg
+ 先へ行く -> END

== trade_mine_dug
坑道の砂時計には砂利が入っている。落ちきると、火薬で払ってくれる。{AddPowder(14)}

== trade_mine_keg
注文したのは、煙管をくわえた男だったそうだ。{AddPowder(20)}

== trade_deserters
if gold < 14 or GetAbleAddBattleSlot("swordman") == 0:
    -> END
荷車のそばに、脱走兵がもうひとり立っている。「私は飲みません。給料がほしいんです」
+ 給料を払う{NeedGold(14)} -> trade_deserters_paid
+ 「こっちもだ」 -> END

== trade_deserters_paid
男は金貨を一枚ずつ噛んでみる。それから、六年ぶりに背筋を伸ばす。{AddBattleSlot("swordman", 1)}

// Each of them has missed once.
== trade_fletcher
老人が地面を見ながら歩いてくる。外れた矢を拾って売っているのだ。
「こいつらは懲りてるからね」と老人は言う。
+ 三本買う{NeedGold(15)} -> trade_fletcher_three
+ 「当たった矢は？」 -> trade_fletcher_hit
+ 「二本はうちのだ」 -> trade_fletcher_ours

== trade_fletcher_three
「今度の相手が誰かは、言わないでやってくれ」と老人は言う。「固くなるから」{AddArrow(3)}

== trade_fletcher_hit
「あれは売らない。味をしめてるんでね」。腰の袋の中で、何かがこつこつ叩いている。
+ 袋ごと買う{NeedGold(26)} -> trade_fletcher_sack
+ 外れた矢を三本{NeedGold(15)} -> trade_fletcher_three
+ 先へ行く -> END

== trade_fletcher_sack
こんなにいい矢は初めてだ。ただ、袋の前を歩きたがる者がいない。{AddArrow(6)}
夕方までに、皆が一度ずつ刺された。誰が悪いわけでもない。{DamageMulAllUnit(0.08)}

== trade_fletcher_ours
老人は矢羽を見る。「そのようだ」と返してくれる。「こっちは池に、こっちはあんたたちのうしろにあった」
かわりに、暗くなるまで矢探しを手伝う。うちの弓兵は、ひとことも口をきかない。{AddArrow(2)}{AddFatigue(14)}

// Whoever buys from the one needn't come to the other.
== trade_brothers
荷車が二台、背中合わせに道に止まっている。父親が死んで、兄は包帯を、弟は男たちを継いだ。
「あっちで買うなら、こっちには来なくていい」。二人が同時に言う。
+ 包帯の荷車へ行く -> trade_brothers_left
+ 男たちの荷車へ行く -> trade_brothers_right
+ 「何でもめている？」 -> trade_brothers_axle

== trade_brothers_left
もう一方が荷車を⁠ばたんと閉める。閉め慣れた音だ。
~ RequestNextEncounter("store_brother_left")

== trade_brothers_right
もう一方が荷車を⁠ばたんと閉める。閉め慣れた音だ。
~ RequestNextEncounter("store_brother_right")

== trade_brothers_axle
車軸のことだ。午後じゅう、その車軸を証拠として二人のあいだで運ばされる。重い。{AddFatigue(12)}
しまいに二人は道の同じ側に立って、こちらを怒鳴る。こんなに近くに並ぶのは何年ぶりだろう。{AddPotion(1)}{AddTag("kind", 1)}
+ 包帯の荷車へ行く
    ~ RequestNextEncounter("store_brother_left")
+ 男たちの荷車へ行く
    ~ RequestNextEncounter("store_brother_right")
+ 先へ行く -> END

// The day shift is late.
== mine_shift
奥に、思いがけず明かりがある。つるはしを持った六人が顔を上げる。「わしらは夜番だ」といちばんの年寄りが言う。「昼番が遅れてる」{PlaySound("hammer_far")}
+ 「昼番です」 -> mine_shift_day
+ 「昼はもう来ない」 -> mine_shift_night
+ 掘った⁠分を買う{NeedGold(15)} -> mine_shift_bought

== mine_shift_day
まだ温かいつるはしを手に握らされる。六人は歌いながら上っていく。黙って帰るわけにもいかない。
それで、腰が痛くなるまで掘る。{AddPowder(62)}{AddFatigue(22)}{AddTag("kind", 1)}

== mine_shift_night
しんとする。年寄りは指を折る。足りなくて、ほかの者の指も折る。
「なら割り増しだ。六年分」。こんなに金持ちになったことはない。祝いだと、樽をひとつくれる。{AddPowder(42)}

== mine_shift_bought
場所が空いて喜ばれる。最後の荷車が来たのは、六年前の冬だ。{AddPowder(62)}
「上に伝えてくれ。わしらはまだいる」と年寄りが言う。「だが、急がせないでくれ」

// It is a very deep mine.
== mine_echo
深さを知りたくて、坑道に呼びかける。返ってきたのは別の声だ。「誰かいますか」。女の声だ。
とても深い坑道だ。そのこだまは、六年かけて上ってきた。
+ 続きを聞く -> mine_echo_kegs
+ 「いる。ここにいる」 -> mine_echo_answer
+ 下りてみる{NeedFatigue(18)} -> mine_echo_down

== mine_echo_kegs
「樽は置いていこう」と、声が誰かに言う。「はしごの下に。次の人たちが喜ぶから」
そのとおり、喜んでいる。{AddPowder(52)}

== mine_echo_answer
返事が落ちていく。まだ落ちていく。{AddFatigue(-30)}{HealAllUnit(0.3)}
六年先の冬、誰かがここに立って闇に呼びかける。そして、少しだけ寂しくなくなる。

== mine_echo_down
底には、まだ出口を見つけていない声が満ちている。誰かが冗談に笑う。誰かが七つまで数える。{PlaySound("rope")}
担げるだけ担いで上る。誰も口をきかない。声の通り道をふさぐだけだ。{AddPowder(66)}

// If it stops, run.
== mine_canary
坑道の口の籠で、カナリアが歌っている。下に札がある。「歌がやんだら走れ」
最初の樽を詰め終えたところで、歌がやむ。
+ 走る -> mine_canary_run
+ 掘りつづける -> mine_canary_dig
+ 自分たちで歌う -> mine_canary_song

== mine_canary_run
自分で走れないものは、みな置いていく。樽はひとりで転がって、ついてくる。外で互いにつかまり、頭数を数える。{AddPowder(40)}
カナリアは餌を頬張っている。

== mine_canary_dig
random:
    - 肩をすくめたまま掘る。樽がみないっぱいになると、また歌いだす。食事中だったのだ。{AddPowder(62)}
    - 灯が青くなる。そのあと覚えているのは、皆で外に寝ていたことと、また歌が聞こえたことだけだ。{AddPowder(30)}{DamageMulAllUnit(0.15)}

== mine_canary_song
もっと深いところで、何かがひっかくのをやめて、聴いている。
知っている歌は三つ。とても急いで掘る。{AddPowder(48)}{AddFatigue(14)}
