using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Social;

/// <summary>Red packets of every kind: closed, open, the hero's own, and one that is still to come.</summary>
abstract class RedLetterShow(int page) : WindowShow
{
    protected static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    protected static RedEnvelopeModel Store => Of<RedEnvelopeModel>();

    static readonly (string Name, string Wish)[] senders =
        [("Mei Hua", "For the boat"), ("Old Tan", "Soup is on me"), ("Ferryman Lu", "The goat is back"), ("Bao", "New boots"), ("Quiet Heron", "")];

    protected static void ReceivePackets(int type, int first)
    {
        uint me = PlayerDatas.Instance.PlayerId;
        Store.UpdateRedEnvelope(new HA404_tagGCFamilyRedPacketInfo
        {
            RedPacketInfo = [.. Enumerable.Range(0, 7).Select(i => new HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo
            {
                RedPacketID = (uint)(first + i), PlayerID = i == 3 && RedPackConfig.IsFromGuild(type) ? me
                : (uint)(9000 + i), Name = senders[i % 5].Name, Wish = senders[i % 5].Wish,
                Time = (uint)(TimeUtility.AllSeconds - i * 900), PlayeJob = (byte)(1 + i % 2), MoneyType = 2, MoneyNum = 60, PacketCnt = 10,
                GetWay = (byte)type,
                State = (byte)(i == 3 && RedPackConfig.IsFromGuild(type) ? 0 : i < 4 ? 1 : i == 4 ? 3 : 2),
            })],
        });
    }

    protected void ReceiveShares(int letter, bool opens = false)
    {
        Store.envelopeSfx = opens ? letter : 0;
        Store.UpdateRedEnvelope(new HA405_tagGCFamilyRedPacketGrabInfo
        {
            RedPacketID = (uint)letter,
            GrabInfo = [.. senders.Select(static (one, i) => new HA405_tagGCFamilyRedPacketGrabInfo.tagGrabInfo
                { Name = i == 2 ? PlayerDatas.Instance.baseData.PlayerName
                    : one.Name, PlayeJob = (byte)(1 + i % 2), MoneyNum = (uint)(i * 7 % 13 + 3) })],
        });
    }

    public override void Open(string window)
    {
        Player.World.RunAndWait(() => Player.World.Get<Campaigns>().Set(Operation.FestivalRedpack, 3));
        Assert.True(Player.Sees(static () => Of<FestivalRedpackModel>().IsOpen));
        ReceivePackets(RedPackConfig.OSRedEnvelopeType, 5001);
        ReceivePackets(RedPackConfig.FESTIVALTASKREDPACKTYPE, 6001);
        ReceivePackets(4, 7001);
        if (page == 0) { WindowCenter.Instance.Open(window); return; }
        Of<OSRedEnvelopeModel>().JumpType = Of<FestivalRedpackModel>().jumpType = page;
        base.Open(window);
    }
}

sealed class RedBagTipsWinShow() : RedLetterShow(0);
sealed class OpenServerRedEnvelopeWinShow() : RedLetterShow(OSRedEnvelopeModel.RedpacksTab);
sealed class FestivalRedpackWinShow() : RedLetterShow(FestivalRedpackModel.SystemTab);

sealed class GiveRedBagTipsWinShow() : RedLetterShow(0)
{
    public override void Open(string window)
    {
        Of<RedPacketModel>().RedBagId = 7004;
        base.Open(window);
    }
}

sealed class RedpackOpenWinShow() : RedLetterShow(0)
{
    public override void Open(string window)
    {
        Of<RedPacketModel>().RedBagId = 7001;
        base.Open(window);
    }
}

sealed class RedpackSystemOpenWinShow() : RedLetterShow(0)
{
    public override void Open(string window) => RedpackSystemOpenWin.Show(RedPackConfig.Get(32)!, new(1));
}

sealed class RedDetailsTipsWinShow() : RedLetterShow(0)
{
    public override void Open(string window)
    {
        ReceivePackets(4, 7001);
        ReceiveShares(7001);
        WindowCenter.Instance.Open(window);
    }
}

sealed class RedpackSystemDetailsWinShow() : RedLetterShow(0)
{
    public override void Open(string window)
    {
        ReceivePackets(RedPackConfig.FESTIVALSYSTEMREDPACK1, 8001);
        ReceiveShares(8001);
        WindowCenter.Instance.Open(window);
    }
}

sealed class OSRedEnvelopeSendWinShow() : RedLetterShow(0)
{
    public override void Open(string window) => OSRedEnvelopeModel.RequestSendAchieveEnvelope(9503);
}
