/// <summary>What a player shows of his equipment, by item; 0 for the plain piece of his job, and for no wings.</summary>
public readonly record struct Outfit(uint Clothes, uint Weapon, uint Secondary, uint Wings)
{
    /// <summary>Fashion hides the piece that it stands for.</summary>
    internal static uint Seen(int fashion, int piece) => (uint)(fashion != 0 ? fashion : piece);
}

/// <summary>Puts a player's figure together: the body that belongs to his clothes, and on it what he carries.</summary>
public static class PlayerFigure
{
    const string WeaponBone = "Bip001 Prop1", WingBone = "Bip001 Spine1", MagesHand = "Bip001 Prop2", Forearm = "Bip001 L Forearm";
    const int Warrior = 1, Mage = 2;

    /// <param name="machines">The way figures move there: "AnimatorController_" in the world, "AnimatorController_UI_" on a show.</param>
    public static TreeObject? Make(int job, Outfit outfit, Placement under, string machines)
    {
        int[] plain = JobSetupConfig.Get(job)?.BaseEquip ?? [];
        if (Load(outfit.Clothes, plain.ElementAtOrDefault(0)) is not { } clothes) return null;
        var body = clothes.Copy(under);
        if (body.Get<MotionMachine>() is { } machine) machine.Asset = MachineAsset.Find(machines + (job == Mage ? "A_Fs" : "A_Zs"));
        Hang(outfit.Weapon, plain.ElementAtOrDefault(1), WeaponBone);
        // A warrior's left hand is free until he finds a shield.
        Hang(outfit.Secondary, job == Warrior ? 0 : plain.ElementAtOrDefault(2), job == Warrior ? Forearm : MagesHand);
        Hang(outfit.Wings, 0, WingBone);
        return body;

        void Hang(uint item, int plainPiece, string bone)
        {
            if (body.FindDeep(bone) is { } hook) Load(item, plainPiece)?.Copy(hook.At);
        }
    }

    static TreeObject? Load(uint item, int plainPiece)
    {
        int look = item == 0 ? 0 : ItemConfig.Get((int)item)?.ChangeOrd ?? 0;
        return (look == 0 ? null : InstanceResourcesLoader.LoadModelRes(look)) ?? (plainPiece == 0 ? null : InstanceResourcesLoader.LoadModelRes(plainPiece));
    }
}
