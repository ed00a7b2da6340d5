/// <summary>The server asks whether we live; the answer goes where the question came from.</summary>
public class DTC0113_tagServerHeart : DtcBasic<H0113_tagServerHeart>
{
    public override void Done(H0113_tagServerHeart heart)
    {
        if (heart.socketType == ServerType.CrossSever) GameNetSystem.Instance.SendToCrossServer(new C0104_tagCOnlineReturn());
        else GameNetSystem.Instance.SendInfo(new C0104_tagCOnlineReturn());
    }
}

/// <summary>The server lives: that it came is all there is to know.</summary>
public class DTC0111_tagOnlineReply : DtcBasic;

/// <summary>Both wrappers are opened before anything is dispatched.</summary>
public class DTC03F0_tagPyFakePack : DtcBasic;
public class DTC1801_tagGameServerGeneralPack : DtcBasic;
