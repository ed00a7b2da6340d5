namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MailAllModel : Singleton<MailAllModel>
{
    [StandIn("friends and mail")] public void RecieveMail(HA31A_tagMCGiveCompensationResult record) { }
    [StandIn("friends and mail")] public void ReFreshModel(HA9A1_tagGCQueryCompensationResult record) { }
    [StandIn("friends and mail")] public void DeleteMail(HA9AA_tagGCDelCompensationResult record) { }
}
