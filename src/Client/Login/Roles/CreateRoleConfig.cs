/// <summary>
/// Pictures of a job for the windows in which heroes are created and selected. Each job has three spirits, which are ways to develop the hero.
/// </summary>
public partial class CreateRoleConfig : TableRow<CreateRoleConfig>
{
    public int job;
    public string selectIcon, unselectIcon, jobName;
    public string[] spiritRadars, spiritSelectedIcons, spiritUnSelectedIcons;
}
