namespace Vexal.UI;

/// <summary>Over somebody who has a part in the story.</summary>
public class HeadUpStorySign : HUDBehaviour;

/// <summary>Over somebody who has to do with a treasure.</summary>
public class HeadUpTreasure : HUDBehaviour;
