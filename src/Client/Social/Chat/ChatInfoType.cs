/// <summary>Chat channels. The last three are not channels, but types of notices within the guild and team channels.</summary>
public enum ChatInfoType { System, World, Area, Team, Invite, Trumpet, Fairy, Friend, CrossServer, FairyQuestion, FairyTip, TeamTip }
