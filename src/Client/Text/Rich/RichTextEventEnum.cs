/// <summary>
/// Types of links and words in markup. A link does something when it is clicked; a word is replaced with a text. Markup uses these names in lower
/// case. The class that handles a type is marked with <see cref="RichEventAttribute"/>.
/// </summary>
public enum RichTextEventEnum
{
    /// <summary>Walk to an NPC: movenpc=100. With movetype=1 the hero goes straight there.</summary>
    MOVENPC,
    /// <summary>Walk to a position on the current map: movepos=1 x=40 y=52, in half units.</summary>
    MOVEPOS,
    /// <summary>Fly to an NPC: flynpc=100.</summary>
    FLYNPC,
    /// <summary>Travel to another player: findplayer=1 mapid=10010 line=2 x=40 y=52.</summary>
    FindPlayer,
    /// <summary>Open a window by its jump id: openui=12.</summary>
    OPENUI,
    /// <summary>Show the details of an item: showitem=5. With itemplus, guid or userdata it shows one player's own copy.</summary>
    SHOWITEM,
    /// <summary>Word: a name from a table, such as info=npc id=100.</summary>
    TABLE,
    /// <summary>Apply to join a guild: applyfairy=17.</summary>
    APPLYFAIRY,
    /// <summary>Enter a dungeon alone: enterfb=31080.</summary>
    ENTERFB,
    /// <summary>Join the team of the player who wrote the message: invite=4711.</summary>
    INVITE,
    /// <summary>Show a player's details: showplayer=4711. Players of other servers also need servergroupid, level and name.</summary>
    SHOWPLAYER,
    /// <summary>Show a notice: tip=Map_Delivery.</summary>
    TIP,
    /// <summary>Show an item and where to get it: getway=5.</summary>
    GetWay,
    /// <summary>Invite a player to the hero's team: jointeam=4711.</summary>
    JOINTEAM,
    /// <summary>Word: the name of a player that the game simulates, by objid and npcid.</summary>
    AncientRobotName,
    /// <summary>Show an item in the auction house: auctionbidding="guid".</summary>
    AuctionBidding,
    /// <summary>Open the chat with a channel selected: randomchat=6.</summary>
    RandomChat,
    /// <summary>Play the animation of a quest: taskfeedback=3.</summary>
    TaskFeedback,
    /// <summary>
    /// Word: compares the hero's power with myfightpoint=5000 or myfightpoint=skytower_12. Shows the text replacelabel1 or replacelabel2.
    /// </summary>
    MyFightPoint,
    /// <summary>Word: compares the hero's reiki-root points with myreikiroot=50, or with a list of pairs by job.</summary>
    MyReikiRoot,
    /// <summary>Word: compares the hero's defence with the value that the next level of a treasure's dungeon requires, mydefense=3.</summary>
    MyDefense,
    /// <summary>Word: the text for the hero's job, from a list such as joblabel=["sword","staff"].</summary>
    JobLabel,
}

/// <summary>Says which type of link or word a class handles.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RichEventAttribute(RichTextEventEnum type) : Attribute
{
    public RichTextEventEnum Type => type;
}

/// <summary>Handles one type of link or word. Each subclass is in the folder of the feature that it belongs to.</summary>
public abstract class TRichTextEvent
{
    /// <summary>Called when the player clicks the link. Does nothing if a required value is missing.</summary>
    public virtual bool Execute(HrefInfo href) => false;
    /// <summary>Returns the text that replaces the word.</summary>
    public virtual string GetDisplay(IReadOnlyDictionary<string, string> values) => "";
}
