/// <summary>The pages on which pets are cared for.</summary>
public enum PetReinforceTitle { PetPanel, EvolveTrain }

/// <summary>The page that scripts want to see first.</summary>
public class PetReinforceModel : Singleton<PetReinforceModel> { public PetReinforceTitle PetTitle = PetReinforceTitle.EvolveTrain; }
