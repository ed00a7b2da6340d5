/// <summary>Effects of a skill in a form that can be added and compared, so that equal skills of several pets can be combined.</summary>
public partial class SkillConfig
{
    /// <summary>Effect that raises an attribute. Its values are the attribute, the kind of bonus and the amount.</summary>
    const int AttributeEffect = 511;
    /// <summary>Two effects whose value is a plain number, unless their second value says that it is a percentage.</summary>
    const int PlainEffect1 = 7, PlainEffect2 = 9, PercentageMode = 3;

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

        [PublicApi] public readonly int GetHasValueCount() => effects?.Count(static one => one != 0) ?? 0;

        [PublicApi] public readonly float GetEffectValue(int index)
        {
            if (effects is null || index >= effects.Length) return 0;
            var (effect, group) = (effects[index], valueGroups[index]);
            int value = effect == AttributeEffect ? group.value3 : group.value1;
            return effect is PlainEffect1 or PlainEffect2 && group.value2 != PercentageMode ? value : MathF.Round(value / 100f, 1);
        }

        /// <summary>Two bonuses are equal if they raise the same attribute in the same way. The amount doesn't matter.</summary>
        public readonly bool Equals(SkillEffectGroup other)
        {
            var (mine, its) = (effects ?? [], other.effects ?? []);
            if (!mine.AsSpan().SequenceEqual(its)) return false;
            for (int i = 0; i < mine.Length; i++)
                if (mine[i] == AttributeEffect
                    && (valueGroups[i].value1, valueGroups[i].value2) != (other.valueGroups[i].value1, other.valueGroups[i].value2)) return false;
            return true;
        }

        public override readonly bool Equals(object? other) => other is SkillEffectGroup group && Equals(group);

        public override readonly int GetHashCode()
        {
            int sum = 0;
            for (int i = 0; i < effects?.Length; i++)
                sum = unchecked(sum + i * INTERVAL + effects[i] + (effects[i] == AttributeEffect ? valueGroups[i].GetHashCode() : 0));
            return sum;
        }
    }
}
