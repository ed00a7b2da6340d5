// What people say goes to the channel where they said it.

public class DTC0201_tagTalkGong : DtcBasic<H0201_tagTalkGong>
{
    public override void Done(H0201_tagTalkGong talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

public class DTC0203_tagTalkBang : DtcBasic<H0203_tagTalkBang>
{
    public override void Done(H0203_tagTalkBang talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

public class DTC0205_tagTalkDui : DtcBasic<H0205_tagTalkDui>
{
    public override void Done(H0205_tagTalkDui talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

public class DTC0206_tagTalkMi : DtcBasic<H0206_tagTalkMi>
{
    public override void Done(H0206_tagTalkMi talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

public class DTC0207_tagTalkArea : DtcBasic<H0207_tagTalkArea>
{
    public override void Done(H0207_tagTalkArea talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

public class DTC0208_tagTalkCountry : DtcBasic<H0208_tagTalkCountry>
{
    public override void Done(H0208_tagTalkCountry talk) => ChatCtrl.Inst.RevChatInfo(talk);
}
