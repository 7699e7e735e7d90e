#include "engine/ui/LineBreaks.h"

#include <algorithm>
#include <array>

namespace {

bool IsOneOf(char32_t c, std::u32string_view set) { return set.find(c) != std::u32string_view::npos; }

bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309f; }
bool IsKatakana(char32_t c) { return c >= 0x30a1 && c <= 0x30ff && c != U'・'; }
bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }
bool IsHangul(char32_t c) { return c >= 0xac00 && c <= 0xd7a3; }
bool IsHan(char32_t c)
{
    return (c >= 0x3400 && c <= 0x9fff) || (c >= 0xf900 && c <= 0xfaff) || (c >= 0x20000 && c <= 0x3ffff) ||
           c == U'々' || c == U'〇';
}
bool IsEastAsianMark(char32_t c) { return (c >= 0x3001 && c <= 0x303f) || c == U'・' || (c >= 0xff01 && c <= 0xff60); }

bool NeverStartsLine(char32_t c)
{
    return IsOneOf(c, U"、。，．・：；！？）」』】〉》〕］｝ゝゞ々ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ"
                      U",.!?:;)]}%…’”");
}
bool NeverEndsLine(char32_t c) { return IsOneOf(c, U"（「『【〈《〔［｛([{‘“"); }

// Signs of Chinese and Japanese stand side by side, and each may begin a line.
bool StandsAlone(char32_t c) { return IsHan(c) || IsHiragana(c) || IsKatakana(c) || IsEastAsianMark(c); }

// ---- Japanese ----------------------------------------------------------------------------------------------------

// A phrase is a word with its endings and particles: mostly one that begins with kanji, katakana or a number, and goes
// on in hiragana. Where hiragana follow hiragana only particles tell, and where in doubt the phrase goes on.
class JapanesePhrases
{
public:
    explicit JapanesePhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (left == U'、' && right == U'と') // who says it
            return !(IsHan(After(at)) || IsOneOf(After(at), U"あいかのくみな、"));
        if (EndsClause(left))
            return !(IsHiragana(right) && IsOneOf(left, U"）」』】》”…"));
        if (left == U'・' || NeverEndsLine(right))
            return true;
        if (IsHiragana(right))
            return IsPoliteWord(at) ? !IsHiragana(left) || IsOneOf(left, U"はがをにのともでへやたるいなう")
                                    : IsHiragana(left) && EndsWithParticle(at);
        return IsHiragana(left) && !GoesOnInKanji(at);
    }

private:
    char32_t Before(std::size_t at, std::size_t steps) const { return at >= steps ? text[at - steps] : 0; }
    char32_t After(std::size_t at) const { return at + 1 < text.size() ? text[at + 1] : 0; }
    static bool BeginsWord(char32_t c) { return IsHan(c) || IsKatakana(c) || (c > ' ' && c < 0x80); }

    bool IsPoliteWord(std::size_t at) const { return IsOneOf(text[at], U"おご") && IsHan(After(at)); }

    // A particle straight behind a noun, unless what follows makes another word or a longer particle of it.
    bool EndsWithParticle(std::size_t at) const
    {
        struct Particle
        {
            char32_t letter;
            std::u32string_view goesOn;
        };
        static constexpr std::array particles{
            Particle{U'は', U""},
            Particle{U'が', U"るりれっらろんのさしすせそなずけか"},
            Particle{U'の', U"だにではがをもかよさみり"},
            Particle{U'に', U"はもてだよねしさかでと"},
            Particle{U'と', U"さしすせそはもかのいっんだてれま"},
            Particle{U'で', U"なるたてらまはもすしきあきねと"},
            Particle{U'も', U"るりっれのうらしとだつかが"},
            Particle{U'へ', U"のはとも"},
        };
        const char32_t left = text[at - 1], right = text[at], noun = Before(at, 2);
        if (left == U'を')
            return true;
        if (noun == U'に' && IsOneOf(left, U"はも") && BeginsWord(Before(at, 3)))
            return !IsOneOf(right, U"いうつたぐち");
        if (!BeginsWord(noun) && !IsOneOf(noun, U"」』"))
            return false;
        const auto found = std::ranges::find(particles, left, &Particle::letter);
        return found != particles.end() && !IsOneOf(right, found->goesOn);
    }

    // Words such as 行き先, 引っ越し, 女の子, ひと晩 and 六つ目: kanji, kana and kanji again.
    bool GoesOnInKanji(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        std::size_t start = at - 1;
        while (start > 0 && IsHiragana(text[start - 1]))
            --start;
        const std::u32string_view kana = text.substr(start, at - start);
        const char32_t stem = Before(start, 1);
        if (left == U'っ' || (left == U'ん' && kana.size() == 1))
            return true;
        for (std::u32string_view first : {U"ひと", U"ふた", U"その", U"この", U"あの", U"どの", U"もう", U"あと"})
            if (kana.ends_with(first))
                return true;
        if (!IsHan(right))
            return false;
        if (IsOneOf(left, U"おご") || (IsOneOf(right, U"子側分目方順先上") && !IsOneOf(left, U"をがはにで")) ||
            (IsOneOf(right, U"来行") && IsOneOf(left, U"てで")) || (left == U'か' && IsOneOf(right, U"所月")) ||
            (left == U'に' && right == U'合') || (left == U'つ' && IsOneOf(stem, U"一二三四五六七八九")))
            return true;

        // The stem of a verb, which another word follows.
        if (!IsOneOf(left, U"きぎしじちぢみびりけげせめべれねえい"))
            return false;
        for (std::u32string_view particle : {U"だけ", U"より", U"ばかり"})
            if (kana.ends_with(particle))
                return false;
        if (kana.size() == 1)
            return true;
        const bool isAdjective = left == U'い' && !IsOneOf(kana[kana.size() - 2], U"かま");
        return !isAdjective && (IsHan(stem) || kana.size() == 2);
    }

    std::u32string_view text;
};

// ---- Korean ------------------------------------------------------------------------------------------------------

// Its phrases end at blanks. But what counts or points stays with its noun (삼 주, 몇 해, 이 길), and a noun that can't
// stand alone with what is said of it (갈 수, 올 때).
class KoreanPhrases
{
public:
    explicit KoreanPhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        std::size_t end = at;
        while (end > 0 && IsBlank(text[end - 1]))
            --end;
        return end > 0 && !IsDigit(text[at]) && !LeansOnNext(WordBefore(end)) && !LeansOnLast(WordAt(at));
    }

private:
    std::u32string_view WordBefore(std::size_t end) const
    {
        std::size_t start = end;
        while (start > 0 && !IsBlank(text[start - 1]) && !NeverEndsLine(text[start - 1]))
            --start;
        return text.substr(start, end - start);
    }
    std::u32string_view WordAt(std::size_t at) const
    {
        std::size_t end = at;
        while (end < text.size() && IsHangul(text[end]))
            ++end;
        return text.substr(at, end - at);
    }

    // Numbers, words that point, and those that stand before what they change: 안, 못, 더.
    static bool LeansOnNext(std::u32string_view word)
    {
        static constexpr std::array<std::u32string_view, 5> others{U"두어", U"서너", U"여러", U"어느", U"무슨"};
        if (word.size() == 1)
            return IsOneOf(word[0], U"한두세네석넉서너열쉰몇첫일이삼사오육칠팔구십백천만반그저새헌옛각매맨안못더덜");
        return std::ranges::all_of(word, IsDigit) || Counts(word) || std::ranges::find(others, word) != others.end();
    }

    // 다섯, 스무, 열여섯, 서른두; 삼백, 이십오
    static bool Counts(std::u32string_view word)
    {
        static constexpr std::array<std::u32string_view, 9> tens{U"열",   U"스물", U"서른", U"마흔", U"쉰",
                                                                 U"예순", U"일흔", U"여든", U"아흔"};
        for (std::u32string_view ten : tens)
            if (word.starts_with(ten))
                return word.size() == ten.size() || IsUnit(word.substr(ten.size()));
        return IsUnit(word) || word == U"스무" ||
               (std::ranges::all_of(word, [](char32_t c) { return IsOneOf(c, U"일이삼사오육칠팔구십백천만"); }) &&
                (word.find(U'십') != word.npos || IsOneOf(word.back(), U"백천")));
    }
    static bool IsUnit(std::u32string_view word)
    {
        static constexpr std::array<std::u32string_view, 9> units{U"한",   U"두",   U"세",   U"네",  U"다섯",
                                                                  U"여섯", U"일곱", U"여덟", U"아홉"};
        return std::ranges::find(units, word) != units.end();
    }

    // Nouns that can't stand alone, with whatever ending
    static bool LeansOnLast(std::u32string_view word)
    {
        static constexpr std::array<std::u32string_view, 14> nouns{U"것",   U"뿐",   U"듯",   U"대로",  U"만큼",
                                                                   U"동안", U"때문", U"수밖", U"거야",  U"거예",
                                                                   U"거요", U"거라", U"거냐", U"거니까"};
        if (word.size() == 1)
            return IsOneOf(word[0], U"것건게걸거수줄때땐뿐적채듯데전");
        return std::ranges::any_of(nouns, [&](std::u32string_view noun) { return word.starts_with(noun); }) ||
               (word[0] == U'때' && IsOneOf(word[1], U"까마부처쯤보와요예다")) ||
               (word.size() == 2 && IsOneOf(word[0], U"수줄때적채데전만") &&
                IsOneOf(word[1], U"이가은는을를도만에로의"));
    }

    std::u32string_view text;
};

// ---- Chinese -----------------------------------------------------------------------------------------------------

// Common words of two signs that nothing else holds together
constexpr std::u32string_view kChineseWords =
    U"现在功绩东西大家蜡烛然后国王火药旅途天亮学会身后门前半夜王冠药水自己暖和沼泽生命篝火炭窑名字盾牌后排"
    U"战斗城门口气安静已经出发保存今晚敌人前排早就弓手黑夜老人客人铁匠面包射箭荆棘勇士攻击下雨队伍离开增加烽火"
    U"击倒普通士兵疲劳掠夺渡鸦灰滩屋顶村庄说话开启女人钱袋号角骑士告诉敲钟飞刀火焰灯笼打开恢复地图全都木板低地"
    U"见到遗物继续随从重新男人冲锋方向治疗猎犬余烬悄悄神龛黑松松林敲门古道地方击败其他得分傍晚火堆时候老兵队长"
    U"作战奶奶寡妇夫人行军召唤手指印章钥匙通往闪电剑士口袋看见打听收费开始城墙强敌称号连胜听见途中全员选择游戏"
    U"于是水桶声音今天妇人掏出举盾猎手火种眼睛牧羊伤口民兵加入全部找到其中葬礼厨房要是得到脚印谷仓帐篷幽灵里程"
    U"之前唤醒脱身放弃获取数据登录登记回到知道吃饭外套麻袋晚饭掘墓稻草守门行商黑暗发亮营地萤火护甲弓弦盔甲绷带"
    U"慢慢可以楼梯客栈火把中央王座岩石教堂门槛哨所王室灯火朋友望见据说小心喜欢失败返回受伤困难适合设置保留版本"
    U"设备清除发送排名出现膝盖付钱归还中午互相窗板感觉舒服纪录回应山丘明天薄荷便宜早饭伸出护卫神射伙夫新兵文书"
    U"琴师新娘照看分发动手歌声恐惧饥饿张开燃烧消除认识残破公鸡缝合风暴点燃冬天铁锹树根头盔整齐风景消息名册烟囱"
    U"火苗修好烧焦地窖草地新闻大道焦黑邮局前方挥手恶鬼清静到达拥有商店全队使用巡逻简单清楚进度道路休息制作无法"
    U"完成取消伤员岔路赶路猎人重试试炼立即名单收拾读取背包阅读礼貌回答胳膊好像左手昨天干杯吵架随便帮忙小孩庄稼"
    U"掀开睡觉赊账石板直到道谢如今实话静悄下巴大衣山羊结束转向月亮打仗小声男孩弩手术师斧手射手村民灯光钟声树丛"
    U"指向汤锅击退箭矢撤退麻布扎营矿井空地大车如何试试排行喝汤满满水道守塔双手台阶排队老实女孩门铃答应轻轻标签"
    U"因为风筝鹪鹩洋葱生锈车夫唱歌热乎粉笔耳朵招手尽量苔藓坚守防御踪迹保护投掷冲向提灯雾气重伤轻松脚步埋伏白骨"
    U"破绽戒指飞蛾斗篷断剑烟雾迟缓破裂口哨泥土埋葬力量沥青幼虫面具鹿角巨大天气伤害报酬复活棺材灌木矿工逃兵集市"
    U"寂静断桥遗忘胆量潮湿婚礼花园哨兵游览理发弟弟章节剩余骷髅母亲位置队员慷慨练习食物失踪康复达成传闻尝试中文"
    U"标题字体工具关于分钟靠近爆炸疲惫宝物动静磨刀天空预备点击保持行李重置隐藏提示语言云端退出帮助力气统计准备"
    U"脚趾口粮鞠躬墓碑嘀咕玻璃享受长大玩笑洗脸围巾伸手包裹担架战场松树松果栅栏欢迎签字仔细价钱大概日期日志相信"
    U"抱歉声响身体兄弟高兴窗口浅滩栏杆收据谢谢风俗污垢奶酪墙脚夫妻长眠爱戴法律座位证据光明纽扣愿意解释气味命令"
    U"丝带尾巴愈合学费陌生至少干脆咳嗽乳牙坟墓推荐折痕角落老婆啤酒其实相反公道法庭山谷邻居磨坊面粉厌倦根本星星"
    U"跳舞小偷马鞍结局蛋糕拐角床单山脊老师黑板山坡耐心难怪纸条衣服丈夫惦记苹果规矩抱怨居然白天方便非常可惜反正"
    U"脑袋漂亮心情煤灰轮流打嗝星期批改题目漆黑肥皂勇敢糕点继承精疲力竭火旁先学大功";

// Nothing stands between its words, so what is sure tells them apart: particles and endings stay behind their word,
// numbers and words that point before theirs, and a phrase begins where a particle has closed the one before, or with a
// preposition or a pronoun. What lies close behind such a place stays together.
class ChinesePhrases
{
public:
    explicit ChinesePhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        constexpr std::size_t kTogether = 5;
        if (BeginsPhrase(at))
            return true;
        for (std::size_t near = at - 1; near > 0 && near + kTogether >= at; --near)
            if (BeginsPhrase(near))
                return false;
        return !IsInWord(at);
    }

private:
    bool BeginsPhrase(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (EndsClause(left) || NeverEndsLine(right))
            return true;
        return !IsInWord(at) &&
               (IsOneOf(left, U"的了着们") || IsOneOf(right, U"在把被从往向跟给和你我他她它这那就也都还"
                                                             U"又才不没一"));
    }

    static bool IsWord(char32_t left, char32_t right)
    {
        const char32_t word[] = {left, right, 0};
        std::size_t at = kChineseWords.find(word);
        while (at % 2 == 1 && at != std::u32string_view::npos)
            at = kChineseWords.find(word, at + 1);
        return at != std::u32string_view::npos;
    }
    static bool SpellsName(char32_t c) // of somebody from far away, by its sound
    {
        return IsOneOf(c,
                       U"阿埃艾奥贝布达德蒂尔夫弗格贡汉基康克拉莱蕾丽莉鲁伦罗洛玛姆娜南诺塞瑟斯塔特图万温薇乌希伊约茨");
    }

    bool IsInWord(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (!IsHan(left) || !IsHan(right))
            return false;
        return IsWord(left, right) || (SpellsName(left) && SpellsName(right)) ||
               IsOneOf(right, U"子么们的了着吗呢吧呀啊儿得者币净") ||
               (IsOneOf(right, U"来去起过上下里面边头间") && !IsOneOf(left, U"的了着")) ||
               IsOneOf(left, U"一二两三四五六七八九十百千几第这那哪每各某同另不没很最更太别再只也都就还又才刚正"
                             U"把被在从往向朝对和跟与给替让叫用比像为所什怎多有以") ||
               (left == U'着' && IsOneOf(right, U"急火凉")) || (left == U'了' && right == U'解');
    }

    std::u32string_view text;
};

} // namespace

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == '\n' || c == 0x3000; }
bool EndsClause(char32_t c) { return IsOneOf(c, U"、。，：；！？）」』】》”…"); }

std::vector<LineBreak> FindLineBreaks(std::u32string_view text)
{
    const bool isJapanese = std::ranges::any_of(text, [](char32_t c) { return IsHiragana(c) || IsKatakana(c); });
    const bool isKorean = !isJapanese && std::ranges::any_of(text, IsHangul);
    const JapanesePhrases japanese(text);
    const KoreanPhrases korean(text);
    const ChinesePhrases chinese(text);
    std::vector<LineBreak> breaks(text.size(), LineBreak::Never);
    for (std::size_t at = 1; at < text.size(); ++at)
    {
        const char32_t left = text[at - 1], right = text[at];
        if (IsBlank(right))
            continue;
        if (IsBlank(left))
            breaks[at] = isKorean && !korean.StartAt(at) ? LineBreak::InPhrase : LineBreak::BetweenPhrases;
        else if ((StandsAlone(left) || StandsAlone(right)) && !NeverStartsLine(right) && !NeverEndsLine(left))
        {
            const bool starts = isJapanese ? japanese.StartAt(at) : isKorean || chinese.StartAt(at);
            breaks[at] = starts ? LineBreak::BetweenPhrases : LineBreak::InPhrase;
        }
    }
    return breaks;
}
