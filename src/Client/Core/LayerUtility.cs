/// <summary>Numbers and bit masks of the render layers. Canvases on the layer "DevisableUI" are not drawn.</summary>
public static class LayerUtility
{
    public static readonly int
        DefaultLayer = Number("Default"), GroundLayer = Number("Ground"), Wall = Number("Wall"), UILayer = Number("UI"),
        DevisableUI = Number("DevisableUI"),
        UIEffectLayer = Number("UIEffect"), HUDLayer = Number("HUD"), Player = Number("Player"), Monster = Number("Monster"),
        TransparentFX = Number("TransparentFX"), Hero = Number("Hero"), MapTrigger = Number("MapTrigger"), Walkble = Number("WalkbleLayer"),
        BossShow = Number("BossShow"), BattleEffectLow = Number("BattleEffectLow"), BattleEffectMid = Number("BattleEffectMid"),
        BattleEffectHigh = Number("BattleEffectHigh"), Hide = Number("Hide"), MaskShow = Number("MaskShow");

    public static readonly int
        DefaultMask = 1 << DefaultLayer, GroundMask = 1 << GroundLayer, WallMask = 1 << Wall, UIMask = 1 << UILayer,
        DevisableUIMask = 1 << DevisableUI,
        UIEffectMask = 1 << UIEffectLayer, HUDMask = 1 << HUDLayer, PlayerMask = 1 << Player, MonsterMask = 1 << Monster,
        TransparentFXMask = 1 << TransparentFX, HeroMask = 1 << Hero, MapTriggerMask = 1 << MapTrigger, WalkbleMask = 1 << Walkble,
        BossShowMask = 1 << BossShow, BattleEffectLowMask = 1 << BattleEffectLow, BattleEffectMidMask = 1 << BattleEffectMid,
        BattleEffectHighMask = 1 << BattleEffectHigh, HideMask = 1 << Hide, MaskShowMask = 1 << MaskShow;

    static int Number(string layer) => RenderLayers.GetIndex(layer);

    public static void SetLayer(this TreeObject? gameObject, int layer, bool recursive)
    {
        if (gameObject.IfAlive() is not { } live) return;
        live.Layer = layer;
        if (!recursive) return;
        foreach (var child in live.At.Children) child.Owner.SetLayer(layer, true);
    }
}
