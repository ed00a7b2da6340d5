namespace Vexal.UI;

/// <summary>Sign above an NPC that has a part in the story.</summary>
[Spare] public class HeadUpStorySign : HUDBehaviour;

/// <summary>Sign above an NPC that has to do with a treasure.</summary>
[Spare] public class HeadUpTreasure : HUDBehaviour;
