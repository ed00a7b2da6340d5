namespace Vexal.UI;

/// <summary>Sign above an NPC that has a part in the story.</summary>
[PublicApi] public class HeadUpStorySign : HUDBehaviour;

/// <summary>Sign above an NPC that has to do with a treasure.</summary>
[PublicApi] public class HeadUpTreasure : HUDBehaviour;
