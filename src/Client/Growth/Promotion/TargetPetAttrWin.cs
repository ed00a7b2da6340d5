namespace Vexal.UI;

/// <summary>Compares a pet or mount at its current level with the next level.</summary>
public class TargetPetAttrWin : Window
{
    Label m_Property_Text, m_ManJiImage;
    CompareFact?[] m_Facts = [];

    protected override void OnPreOpen()
    {
        var model = RidingAndPetActivationModel.Instance;
        if (model.property == PropertyTip.Pet) CurPetAttrCtrl(PetModel.Instance, model.RidingId);
        else CurMountAttrCtrl(MountModel.Instance, model.RidingId);
    }

    void CurPetAttrCtrl(PetModel pets, int id)
    {
        if (PetInfoConfig.Get(id) is not { } row || !pets._DicPetBack.TryGetValue(id, out var backpack)) return;
        FillRows(Language.Get("Compare_Pet", row.Name), backpack.PetClass, backpack.PetClass >= row.MaxRank, rank =>
        [
            ("Companion_Class", $"{rank}"), ("AttackPower_Z", $"{PetModel.GetAttack(id, rank)}"),
            ("RolePropertyName_ATKSPEED", PetAttributeMethods.AttackSpeedText), ("Companion_Power", $"{PetAttributeMethods.GetFightPower(id, rank)}"),
        ]);
    }

    void CurMountAttrCtrl(MountModel mounts, int id)
    {
        if (HorseConfig.Get(id) is not { } row || !mounts._DicHorse.TryGetValue(id, out var horse)) return;
        FillRows(Language.Get("Compare_Mount", row.Name), horse.Lv, horse.Lv >= row.MaxLV, level =>
        {
            int[] values = HorseUpConfig.GetHorseIDAndLV(id, level)?.AttrValue ?? [];
            int health = values.ElementAtOrDefault(0), attack = values.ElementAtOrDefault(1);
            (string, string)[] rows =
            [
                ("Companion_Class", $"{level}"), ("Companion_Health", $"{health}"), ("AttackPower_Z", $"{attack}"),
                ("Companion_Power", $"{UIHelper.GetFightPower(new() { [6] = health, [7] = attack })}"),
            ];
            return values is [_, _, var moveSpeed, ..] ? [.. rows, ("PopUpNum_MoveSpeed", $"{moveSpeed}")] : rows;
        });
    }

    void FillRows(string name, int rank, bool isLast, Func<int, (string Key, string Value)[]> getRows)
    {
        m_Property_Text.Write(name);
        m_ManJiImage.SetActive(isLast);
        var (now, next) = (getRows(rank), isLast ? null : getRows(rank + 1));
        for (int i = 0; i < m_Facts.Length; i++)
        {
            m_Facts[i].SetActive(i < now.Length);
            if (i < now.Length) m_Facts[i].IfAlive()?.Show(Language.Get(now[i].Key), now[i].Value, next?[i].Value);
        }
    }
}

/// <summary>One attribute with its current and next value.</summary>
public class CompareFact : Component
{
    Label m_Name, m_Now, m_Next;

    internal void Show(string name, string now, string? next)
    {
        m_Name.Write(name);
        m_Now.Write(now);
        m_Next.Write(next ?? "", UIHelper.GetUIColor(next == now ? TextColType.White : TextColType.Green, true));
    }
}
