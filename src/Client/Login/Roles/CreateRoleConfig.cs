/// <summary>The pictures of a job where heroes are made and chosen. A job has three spirits: ways to grow.</summary>
public partial class CreateRoleConfig : TableRow<CreateRoleConfig>
{
    public int job;
    public string selectIcon, unselectIcon, jobName;
    public string[] spiritRadars, spiritSelectedIcons, spiritUnSelectedIcons;
}
