/// <summary>Answers the server's check whether the connection is alive, on the connection from which it came.</summary>
public class DTC0113_tagServerHeart : DtcBasic<H0113_tagServerHeart>
{
    public override void Done(H0113_tagServerHeart heart)
    {
        if (heart.socketType == ServerType.CrossSever) GameNetSystem.Instance.SendToCrossServer(new C0104_tagCOnlineReturn());
        else GameNetSystem.Instance.SendInfo(new C0104_tagCOnlineReturn());
    }
}

/// <summary>The server's reply to a heartbeat. It has no content; its arrival already proves that the connection is alive.</summary>
public class DTC0111_tagOnlineReply : DtcBasic<H0111_tagOnlineReply>
{
    public override void Done(H0111_tagOnlineReply reply) => GameNetSystem.Instance.OnHeartbeatReply(reply.socketType);
}

/// <summary>Empty handlers for the two wrapper records, which are unpacked before handlers are called.</summary>
public class DTC03F0_tagPyFakePack : DtcBasic;
public class DTC1801_tagGameServerGeneralPack : DtcBasic;
