/// <summary>Pages of the pet window.</summary>
public enum PetReinforceTitle { PetPanel, EvolveTrain }

/// <summary>Page that scripts want to open first.</summary>
public class PetReinforceModel : Singleton<PetReinforceModel> { public PetReinforceTitle PetTitle = PetReinforceTitle.EvolveTrain; }
