using System.Text.RegularExpressions;

/// <summary>Parses the rewards in a quest's text: "&lt;reward info=item id=5 num=2 /&gt;".</summary>
public static partial class RewardAnalysis
{
    public enum RewardShowType { Word, Image }

    public class RewardInfo
    {
        /// <summary>The kind of reward, such as "item".</summary>
        public string info = "";
        public int id, num, expPoint;
        public ItemConfig? itemCfg;
        public RewardShowType showtype = RewardShowType.Image;
    }

    [GeneratedRegex("<reward (.*?)/>", RegexOptions.Singleline)] public static partial Regex Reward_Regex { get; }

    public static void GetReward(string val, List<RewardInfo> rewardList)
    {
        rewardList.Clear();
        foreach (Match tag in Reward_Regex.Matches(val)) rewardList.Add(Read(tag.Value));
    }

    static RewardInfo Read(string tag)
    {
        var reward = new RewardInfo();
        foreach (var item in MarkupItems.SplitEvents(tag).SelectMany(MarkupItems.SplitItems))
        {
            var (key, value) = MarkupItems.SplitPair(item);
            int number = Numbers.ReadOr<int>(value);
            switch (key)
            {
                case "info": reward.info = value; break;
                case "id": reward.id = number; break;
                case "num": reward.num = number; break;
                case "exppoint": reward.expPoint = number; break;
                case "word": reward.showtype = RewardShowType.Word; break;
                case "image": reward.showtype = RewardShowType.Image; break;
            }
        }
        if (reward.info == "item") reward.itemCfg = ItemConfig.Get(reward.id);
        return reward;
    }
}
