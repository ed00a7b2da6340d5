public class H0401_tagPlayerMapInit : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort PosX, PosY;
}

/// <summary>The place on the map that the server has just put the hero on.</summary>
public partial class DTC0401_tagPlayerMapInit : DtcBasic<H0401_tagPlayerMapInit>
{
    public static event Action? OnMapInitEvent;

    public override void Done(H0401_tagPlayerMapInit init)
    {
        var data = PlayerDatas.Instance;
        (data.baseData.PosX, data.baseData.PosY) = (init.PosX, init.PosY);
        HideLineChange(BossFakeLineUtility.Instance);
        if (data.hero is { } hero)
        {
            DTC0102_tagCDBPlayer.FollowWithTravel(hero);
            // Until then a script says where he stands.
            if (PreFightMission.Instance.IsFinished()) hero.InitBornPos(init.PosX, init.PosY);
        }
        data.maliciousAtkPlayer.Clear();
        Signals.RaiseEach(OnMapInitEvent);
    }

    static void HideLineChange(BossFakeLineUtility lines)
    {
        lines.showFakeLine = lines.makeFakeLineTimes > 0;
        lines.makeFakeLineTimes--;
    }
}
