/// <summary>Item ids of the visible equipment. 0 is the job's basic equipment, or no wings.</summary>
public readonly record struct Outfit(uint Clothes, uint Weapon, uint Secondary, uint Wings)
{
    /// <summary>Returns the fashion item if there is one, because it hides the normal one.</summary>
    internal static uint GetVisibleItem(int fashion, int piece) => (uint)(fashion != 0 ? fashion : piece);
}

/// <summary>Creates the model of a player with weapons and wings.</summary>
public static class PlayerFigure
{
    const string WeaponBone = "Bip001 Prop1", WingBone = "Bip001 Spine1", MageHandBone = "Bip001 Prop2", ForearmBone = "Bip001 L Forearm";
    const int Warrior = 1, Mage = 2;

    /// <param name="animatorPrefix">Prefix of the animator's name: "AnimatorController_" in the world, "AnimatorController_UI_" in windows.</param>
    public static TreeObject? Create(int job, Outfit outfit, Transform parent, string animatorPrefix)
    {
        int[] basicEquipment = JobSetupConfig.Get(job)?.BaseEquip ?? [];
        if (Load(outfit.Clothes, basicEquipment.ElementAtOrDefault(0)) is not { } clothes) return null;
        var body = clothes.Copy(parent);
        if (body.Get<AnimationStateMachine>() is { } machine) machine.Asset = MachineAsset.Find(animatorPrefix + (job == Mage ? "A_Fs" : "A_Zs"));
        AttachPiece(outfit.Weapon, basicEquipment.ElementAtOrDefault(1), WeaponBone);
        // A warrior without a shield has an empty left hand.
        AttachPiece(outfit.Secondary, job == Warrior ? 0 : basicEquipment.ElementAtOrDefault(2), job == Warrior ? ForearmBone : MageHandBone);
        AttachPiece(outfit.Wings, 0, WingBone);
        return body;

        void AttachPiece(uint item, int plainPiece, string bone)
        {
            if (body.FindDeep(bone) is { } boneObject) Load(item, plainPiece)?.Copy(boneObject.At);
        }
    }

    static TreeObject? Load(uint item, int plainPiece)
    {
        int modelId = item == 0 ? 0 : ItemConfig.Get((int)item)?.ChangeOrd ?? 0;
        return (modelId == 0 ? null : InstanceResourcesLoader.LoadModelRes(modelId))
            ?? (plainPiece == 0 ? null : InstanceResourcesLoader.LoadModelRes(plainPiece));
    }
}
