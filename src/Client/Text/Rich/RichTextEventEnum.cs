/// <summary>
/// What a link in a text does when it is pressed, and what a word in it stands for. Marked-up texts call them by these very
/// names, in small letters. Who answers for one is a class marked with <see cref="RichEventAttribute"/>.
/// </summary>
public enum RichTextEventEnum
{
    /// <summary>Walk to somebody: movenpc=100, movetype=1 for straight there.</summary>
    MOVENPC,
    /// <summary>Walk to a place of this map: movepos=1 x=40 y=52, in half units.</summary>
    MOVEPOS,
    /// <summary>Fly to somebody: flynpc=100.</summary>
    FLYNPC,
    /// <summary>Travel to where another player is: findplayer=1 mapid=10010 line=2 x=40 y=52.</summary>
    FindPlayer,
    /// <summary>Open a window by its jump id: openui=12.</summary>
    OPENUI,
    /// <summary>Show an item's tip: showitem=5, and itemplus, guid or userdata of this very piece.</summary>
    SHOWITEM,
    /// <summary>A word from a table: info=npc id=100.</summary>
    TABLE,
    /// <summary>Ask for a place in a guild: applyfairy=17.</summary>
    APPLYFAIRY,
    /// <summary>Enter a dungeon alone: enterfb=31080.</summary>
    ENTERFB,
    /// <summary>Join the team of who wrote this: invite=4711.</summary>
    INVITE,
    /// <summary>Show somebody's details: showplayer=4711, for players of other servers also servergroupid, level and name.</summary>
    SHOWPLAYER,
    /// <summary>Show a notice: tip=Map_Delivery.</summary>
    TIP,
    /// <summary>Show an item's tip with the ways to get it: getway=5.</summary>
    GetWay,
    /// <summary>Invite somebody into the own team: jointeam=4711.</summary>
    JOINTEAM,
    /// <summary>A word: the name of a hero that the game plays itself, by objid and npcid.</summary>
    AncientRobotName,
    /// <summary>Find a thing in the auction house: auctionbidding="guid".</summary>
    AuctionBidding,
    /// <summary>Open the chat on a channel: randomchat=6.</summary>
    RandomChat,
    /// <summary>Run what a quest has to show: taskfeedback=3.</summary>
    TaskFeedback,
    /// <summary>A word: the fight power asked for, myfightpoint=5000 or myfightpoint=skytower_12, with replacelabel1 and 2.</summary>
    MyFightPoint,
    /// <summary>A word: the reiki-root points asked for, myreikiroot=50 or a list of pairs by job.</summary>
    MyReikiRoot,
    /// <summary>A word: the defence that the next level of a treasure's dungeon asks for, mydefense=3.</summary>
    MyDefense,
    /// <summary>A word: the text for the hero's job from a list, joblabel=["sword","staff"].</summary>
    JobLabel,
}

/// <summary>On a class that answers for a kind of links or words.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RichEventAttribute(RichTextEventEnum type) : Attribute
{
    public RichTextEventEnum Type => type;
}

/// <summary>Answers for one kind of links or words in texts. It stands with the feature that it leads to.</summary>
public abstract class TRichTextEvent
{
    /// <summary>The player pressed the link. A number or text that is missing cancels it.</summary>
    public virtual bool Execute(HrefInfo href) => false;
    /// <summary>What the word says.</summary>
    public virtual string GetDisplay(IReadOnlyDictionary<string, string> values) => "";
}
