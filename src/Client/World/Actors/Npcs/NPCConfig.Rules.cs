public partial class NPCConfig
{
    /// <summary>
    /// Experience for killing this monster. Heroes kill monsters of their own level at the same pace at every level, so the share sets how long a
    /// level takes: by hunting alone level 60 after three hours, 100 after seven, 200 after some fifty.
    /// </summary>
    public int GetExp(int heroLevel) => (int)(SP * GetExpShare(heroLevel));

    static float GetExpShare(int heroLevel) => heroLevel switch
    {
        < 10 => 1,
        < 30 => 1 - (heroLevel - 10) * 0.03f,
        < 100 => 0.4f,
        < 130 => 0.4f - (heroLevel - 100) / 150f,
        _ => 0.2f,
    };
}
