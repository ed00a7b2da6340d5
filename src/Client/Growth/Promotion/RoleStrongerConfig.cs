/// <summary>One way to grow stronger, for heroes below a level: how strong it should have made them, and where it is done.</summary>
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
