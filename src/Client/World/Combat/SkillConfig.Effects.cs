/// <summary>What a skill does, in numbers that can be summed and compared: skills of several pets that do the same belong together.</summary>
public partial class SkillConfig
{
    /// <summary>An attribute rises: which one, how, by how much.</summary>
    const int RaisesAttribute = 511;
    /// <summary>Effects whose value is a plain number unless it comes in the third way.</summary>
    const int PlainOne = 7, PlainOther = 9, AsShare = 3;

    public struct SkillEffectValueGroup
    {
        const int Shift = 300000;
        public int value1, value2, value3;
        public override readonly int GetHashCode() => unchecked(value1 + value2 + Shift);
    }

    public struct SkillEffectGroup : IEquatable<SkillEffectGroup>
    {
        const int INTERVAL = 1000000;

        public int[] effects;
        public SkillEffectValueGroup[] valueGroups;

        [Spare] public readonly int GetHasValueCount() => effects?.Count(static one => one != 0) ?? 0;

        [Spare] public readonly float GetEffectValue(int index)
        {
            if (effects is null || index >= effects.Length) return 0;
            var (effect, group) = (effects[index], valueGroups[index]);
            int value = effect == RaisesAttribute ? group.value3 : group.value1;
            return effect is PlainOne or PlainOther && group.value2 != AsShare ? value : MathF.Round(value / 100f, 1);
        }

        /// <summary>How much an attribute rises makes no difference, which one does.</summary>
        public readonly bool Equals(SkillEffectGroup other)
        {
            var (mine, its) = (effects ?? [], other.effects ?? []);
            if (!mine.AsSpan().SequenceEqual(its)) return false;
            for (int i = 0; i < mine.Length; i++)
                if (mine[i] == RaisesAttribute && (valueGroups[i].value1, valueGroups[i].value2) != (other.valueGroups[i].value1, other.valueGroups[i].value2)) return false;
            return true;
        }

        public override readonly bool Equals(object? other) => other is SkillEffectGroup group && Equals(group);

        public override readonly int GetHashCode()
        {
            int sum = 0;
            for (int i = 0; i < effects?.Length; i++) sum = unchecked(sum + i * INTERVAL + effects[i] + (effects[i] == RaisesAttribute ? valueGroups[i].GetHashCode() : 0));
            return sum;
        }
    }
}
