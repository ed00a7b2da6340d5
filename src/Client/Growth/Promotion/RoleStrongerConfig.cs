/// <summary>Recommended fight power from one feature, for heroes below a level, and the window to open.</summary>
public class RoleStrongerConfig : TableRow<RoleStrongerConfig>
{
    public int id, funcType;
    public string Name;
    public int funcId, LV;
    public int[] conditions;
    public int targetValue, recommendFightPower, strongerFightPower;
    public string title, desc, Icon;
    public int OpenUI;
}
