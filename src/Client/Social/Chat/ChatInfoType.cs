/// <summary>Where something is said; the last three tell kinds of lines in the guild and the team apart.</summary>
public enum ChatInfoType { System, World, Area, Team, Invite, Trumpet, Fairy, Friend, CrossServer, FairyQuestion, FairyTip, TeamTip }
