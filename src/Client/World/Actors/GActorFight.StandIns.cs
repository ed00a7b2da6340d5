public abstract partial class GActorFight
{
    /// <summary>A blow throws him back.</summary>
    [StandIn("blows that throw back")] public bool BeBeating => false;
    /// <summary>He is about to do something heavy; seconds.</summary>
    [StandIn("the looks of fighters")] public void DoFlashRed(float remainTime, float duration) { }

    /// <summary>Where his killer stood.</summary>
    [StandIn("deaths of fighters")] public Vector3 KillerPos { get; set; }
    /// <summary>A skill of his is over: its number.</summary>
    [StandIn("fighters")] public event Action<int>? OnSkillCompelete;
    [StandIn("fighters")] internal void RaiseSkillCompelete(int skill) => Signals.RaiseEach(OnSkillCompelete, skill);
    /// <summary>He turns to whoever hits him.</summary>
    [StandIn("fighters")] public virtual bool CanAtkedRotate() => true;
    [StandIn("voices of fighters")] public virtual void PlayHurtAudio(GActorFight attacker) { }
    /// <summary>Where he stands, so that one hears whose it is.</summary>
    [StandIn("voices of fighters")] public void PlaySkillAudio(int id) { if (ServerInstID == PlayerDatas.Instance.PlayerId) SoundPlayer.Instance.PlayUIAudio(id); }
    /// <summary>Takes the shape of somebody of the NPC table, or his own again.</summary>
    [StandIn("shapes of fighters")] public virtual void Polymorph(bool doOrNo, int npcID) { }

    /// <summary>Names and marks stay with him while his own body is away, and come back to it.</summary>
    [StandIn("shapes of fighters")] public virtual void ChangeBinderToRoot() { }
    [StandIn("shapes of fighters")] public virtual void ChangeBinderToClothes() { }
}
