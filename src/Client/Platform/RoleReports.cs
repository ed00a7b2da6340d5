using Newtonsoft.Json.Linq;

/// <summary>Sent when a payment was credited. Coin is the amount in cents.</summary>
public class HA106_tagMCCoinToGoldReport : GameNetPackBasic
{
    [BYTE] public byte OrderLen;
    [Chars(nameof(OrderLen))] public string OrderID;
    [DWORD] public uint Coin;
}

/// <summary>Reports a credited payment to the platform and the statistics.</summary>
public class DTCA106_tagMCCoinToGoldReport : DtcBasic<HA106_tagMCCoinToGoldReport>
{
    public override void Done(HA106_tagMCCoinToGoldReport report)
    {
        SDKUtility.Instance.OnServerChargeOk(report.OrderID, report.Coin);
        SDKUtility.Instance.AFTrackEvent("af_purchase", new JObject
        {
            ["af_revenue"] = (double)(report.Coin / 100f), ["af_currency"] = "USD", ["af_order_id"] = report.OrderID,
        });
    }
}

public class HA124_tagMCPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte IsAdult;
    /// <summary>"2026-01-05 12:00:00"</summary>
    [Chars(19)] public string CreateRoleTime;
}

/// <summary>Stores when the hero was created, and reports his login to the platform. New heroes are also reported as created.</summary>
public class DTCA124_tagMCPlayerInfo : DtcBasic<HA124_tagMCPlayerInfo>
{
    public override void Done(HA124_tagMCPlayerInfo info)
    {
        TimeUtility.OnRefreshCreateRoleTime(info);
        var sdk = SDKUtility.Instance;
        if (DTC0132_tagCreateRoleSucess.isCreateRole)
        {
            DTC0132_tagCreateRoleSucess.isCreateRole = false;
            var hero = PlayerDatas.Instance.baseData;
            sdk.CreateRoleOk($"{hero.PlayerID}", UIHelper.ServerStringTrim(hero.PlayerName).Trim(), $"{TimeUtility.CreateSeconds}");
            sdk.AFTrackEvent("CreateRole");
        }
        sdk.RoleLogin();
        sdk.AFTrackEvent("RoleLogin");
    }
}
