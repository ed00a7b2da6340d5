using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Expert forms of skills. They are unlocked by reiki roots, and one form of each skill can be in use.</summary>
sealed class ExpertSkills : Feature
{
    const int Function = FuncIds.ExpertSkills;
    const byte UnlockAction = 0, ChooseAction = 1;
    const int ImprintsEffect = 1130, MaxImprints = 3;
    const double ImprintSeconds = 10;
    const float RatioUnit = 10000;

    sealed class HeroData
    {
        [JsonPropertyName("Woken")] public Dictionary<int, int> FormLevels = [];
        [JsonPropertyName("Chosen")] public Dictionary<int, int> FormsInUse = [];
        /// <summary>True when a hero who started at a higher level has received his forms.</summary>
        public bool HasStartingForms;
    }

    /// <summary>Number of imprints that each hero has collected with his skills, and when they expire.</summary>
    readonly Dictionary<uint, (int Count, double Until)> imprints = [];
    static readonly Lazy<ILookup<int, TreasureSkillConfig>> forms =
        new(static () => ServerTables<TreasureSkillConfig>.All.ToLookup(static row => row.limitSkillId));

    public override void OnHeroCreated(Hero hero) => UnlockStartingForms(hero);
    /// <summary>Heroes whom an earlier version has created didn't get their forms.</summary>
    public override void OnStarted() { foreach (var hero in World.Accounts.Heroes) UnlockStartingForms(hero); }

    /// <summary>
    /// A hero who starts at a higher level has unlocked all forms that his roots allow, and uses the best one of each skill. Otherwise the player
    /// would have to unlock dozens of them one by one.
    /// </summary>
    void UnlockStartingForms(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        if (data.HasStartingForms || hero.StartLevel <= 1 || hero.StartLevel < ServerTables<FuncOpenLVConfig>.Get(Function)?.LimitLV) return;
        data.HasStartingForms = true;
        foreach (var skillForms in forms.Value.Where(one => World.Get<Skills>().HasLearned(hero, one.Key)))
        {
            foreach (int form in skillForms.Where(row => hero.StartLevel >= row.limitLevel).Select(static row => row.id))
            {
                int level = data.FormLevels.GetValueOrDefault(form), maxLevel = ServerTables<SkillConfig>.Get(form)!.SkillMaxLV;
                while (level < maxLevel && HasRequiredRoot(hero, ServerTables<SkillConfig>.Get(form + level)!)) level++;
                if (level > 0) data.FormLevels[form] = level;
            }
            int best = skillForms.Select(static row => row.id).MaxBy(form => data.FormLevels.GetValueOrDefault(form));
            if (data.FormLevels.GetValueOrDefault(best) > 0) data.FormsInUse.TryAdd(skillForms.Key, best);
        }
    }

    public override void OnLogin(Hero hero) =>
        SendForms(hero, forms.Value.Select(static of => of.Key).Where(skill => ServerTables<SkillConfig>.Get(skill)!.UseType == 1 << hero.Job));

    static bool HasRequiredRoot(Hero hero, SkillConfig form) =>
        ReikiRoots.GetPoints(hero, TalentHelper.RequireProperty(form)) >= TalentHelper.RequirePropertyValue(form);

    /// <summary>Called when the hero has reset his roots: locks forms whose requirements he no longer meets.</summary>
    internal void LockForms(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        var changedSkills = new HashSet<int>();
        foreach (var (form, unlockedLevel) in data.FormLevels.ToArray())
        {
            int level = unlockedLevel;
            while (level > 0 && !HasRequiredRoot(hero, ServerTables<SkillConfig>.Get(form + level - 1)!)) level--;
            if (level == unlockedLevel) continue;
            data.FormLevels[form] = level;
            int skill = ServerTables<TreasureSkillConfig>.Get(form)!.limitSkillId;
            if (level == 0 && data.FormsInUse.GetValueOrDefault(skill) == form) data.FormsInUse.Remove(skill);
            changedSkills.Add(skill);
        }
        if (changedSkills.Count > 0) SendForms(hero, changedSkills);
    }

    static void SendForms(Hero hero, IEnumerable<int> skills)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new HA309_tagMCSkillElementInfo
        {
            InfoList = [.. skills.Select(skill => new HA309_tagMCSkillElementInfo.tagMCSkillElementData
            {
                MainSkillID = (uint)skill, ElementSkillID = (uint)data.FormsInUse.GetValueOrDefault(skill),
                ActiveSkill = [.. forms.Value[skill].Where(form => data.FormLevels.ContainsKey(form.id))
                    .Select(form => ToRecord(form.id, data.FormLevels[form.id]))],
            })],
        });
    }

    static HA309_tagMCSkillElementInfo.tagMCSkillElementActiveData ToRecord(int form, int level) =>
        new() { SkillID = (uint)form, ActiveLV = (byte)level };

    void Answer(Hero hero, CA516_tagCMSelectSkillElement request)
    {
        int id = (int)request.SkillTypeID;
        var data = hero.Saved<HeroData>();
        if (ServerTables<TreasureSkillConfig>.Get(id) is not { } form || !Functions.IsOpen(hero, Function)) return;
        if (!World.Get<Skills>().HasLearned(hero, form.limitSkillId)) return;
        int unlockedLevel = data.FormLevels.GetValueOrDefault(id);
        if (request.DoType == UnlockAction)
        {
            if (hero.Level < form.limitLevel || unlockedLevel >= ServerTables<SkillConfig>.Get(id)!.SkillMaxLV) return;
            var next = ServerTables<SkillConfig>.Get(id + unlockedLevel)!;
            if (!HasRequiredRoot(hero, next)) return;
            data.FormLevels[id] = unlockedLevel + 1;
        }
        else if (request.DoType != ChooseAction || unlockedLevel == 0) return;
        else data.FormsInUse[form.limitSkillId] = id;
        SendForms(hero, [form.limitSkillId]);
    }

    /// <summary>The expert form of this skill that the hero uses, at its level, or null.</summary>
    internal static SkillConfig? GetForm(Hero hero, SkillConfig skill) =>
        hero.Saved<HeroData>() is var data && data.FormsInUse.TryGetValue(skill.SkillTypeID, out int form)
        ? ServerTables<SkillConfig>.Get(form + data.FormLevels.GetValueOrDefault(form) - 1) : null;

    /// <summary>
    /// Some forms need imprints: each hit with another skill adds one, and the form uses up three. Returns the damage factor of the skill.
    /// </summary>
    internal float ApplyImprints(Hero hero, SkillConfig skill)
    {
        if (GetForm(hero, skill) is { Effect1: ImprintsEffect } form)
        {
            if (GetImprints(hero) < MaxImprints) return 1;
            SetImprints(hero, 0);
            return 1 + form.EffectValue11 / RatioUnit;
        }
        bool collectsImprints = hero.Saved<HeroData>().FormsInUse.Values.Any(static one =>
            ServerTables<SkillConfig>.Get(one) is { Effect1: ImprintsEffect });
        if (collectsImprints && skill.FuncType == Skills.ActiveSkill) SetImprints(hero, Math.Min(MaxImprints, GetImprints(hero) + 1));
        return 1;
    }

    int GetImprints(Hero hero) => imprints.TryGetValue(hero.ID, out var now) && Clocks.ExactReal <= now.Until ? now.Count : 0;

    void SetImprints(Hero hero, int count)
    {
        imprints[hero.ID] = (count, Clocks.ExactReal + ImprintSeconds);
        hero.SendValue(PlayerDataType.CDBPlayerRefresh_YinjiCount, (uint)count);
        if (count == 0) return;
        hero.SendValue(PlayerDataType.CDBPlayerRefresh_YinjiTime, (uint)(ImprintSeconds * 1000));
        hero.Send(new HB108_tagMCYinjiStartTime());
    }

    public override void OnDisconnected(Hero hero) => imprints.Remove(hero.ID);

    public override void OnUpdate(double seconds)
    {
        if (imprints.Count == 0) return;
        foreach (var hero in World.Heroes)
            if (imprints.TryGetValue(hero.ID, out var now) && now.Count > 0 && Clocks.ExactReal > now.Until) SetImprints(hero, 0);
    }
}
