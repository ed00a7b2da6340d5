namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MailAllModel : Singleton<MailAllModel>
{
    [StandIn("Social/Mail")] public void RecieveMail(HA31A_tagMCGiveCompensationResult record) { }
    [StandIn("Social/Mail")] public void ReFreshModel(HA9A1_tagGCQueryCompensationResult record) { }
    [StandIn("Social/Mail")] public void DeleteMail(HA9AA_tagGCDelCompensationResult record) { }
}
