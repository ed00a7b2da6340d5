namespace Vexal.UI
{
    /// <summary>Shows a tooltip next to the pointer while the element is held.</summary>
    public class PressTip : Component, ITakesDown, ITakesUp
    {
        TreeObject? m_Container;
        float m_Delay, timer;
        bool down, triggered;

        public void OnDown(PointerEvent at) => (triggered, timer, down) = (false, 0, true);
        public void OnUp(PointerEvent at) => Hide();
        protected override void OnEnabled() => Hide();
        protected override void OnDisabled() => Hide();

        void Hide()
        {
            down = false;
            if (m_Container.IfAlive() is { } tip) tip.Active = false;
        }

        protected override void OnLateStep()
        {
            if (!down) return;
            timer += Clocks.Step;
            if (timer <= m_Delay || triggered || m_Container.IfAlive() is not { } tip) return;
            triggered = true;
            tip.Active = true;
            AdjustmentContainerPosition(tip.GetOrAdd<UIRect>());
        }

        /// <summary>Half the size of the tooltip, as a fraction of the screen.</summary>
        public static Vector2 CalculateNormalizedOffset(UIRect rectTransform) =>
            rectTransform.Size / new Vector2(ScreenSpace.DesignWidth, ScreenSpace.DesignHeight) * 0.5f;

        /// <summary>Places the tooltip beside the pointer if there is space, otherwise above it, or below it near the top of the screen.</summary>
        public static void AdjustmentContainerPosition(UIRect? container)
        {
            if (container.IfAlive() is not { } tip) return;
            var share = Input.Position / new Vector2(ScreenSpace.Width, ScreenSpace.Height);
            var half = CalculateNormalizedOffset(tip);
            var shift = share.X < half.X ? new Vector2(1, 0) : share.X > 1 - half.X ? new Vector2(-1, 0) : new Vector2(0, 1);
            if (share.Y > 1 - 2 * half.Y) shift.Y = -1;
            tip.At.Position = new(ScreenSpace.ToPlane(Input.Position), 0);
            var local = tip.At.LocalPosition;
            tip.At.LocalPosition = new(local.X + shift.X * tip.Width * 0.5f, local.Y + shift.Y * tip.Height * 0.5f, 0);
        }
    }

    /// <summary>References to the parts of an entry in a list of articles, found by their names.</summary>
    [PublicApi] public class ArticleInformation : Component
    {
        public PressButton? ArticleBtn { get; set; }
        public TreeObject? ElectImage { get; set; }
        public Label? ContentText { get; set; }
        public Picture? Model { get; set; }
        public Label? ModelText { get; set; }

        protected override void OnCreated()
        {
            ArticleBtn = Get<PressButton>();
            ElectImage = Owner.Find("ElectImage");
            ContentText = UIUtility.GetComponent<Label>(this, "ContentText");
            Model = UIUtility.GetComponent<Picture>(this, "Model");
            ModelText = UIUtility.GetComponent<Label>(this, "Model/ModelText");
        }
    }
}

/// <summary>Colour and font size of texts for the states "Selected" and "Normal".</summary>
public class FontColorSizeConfig : DataAsset
{
    [Serializable]
    public struct FontColorSize
    {
        public string pattern;
        public Tint color;
        public int fontSize;
    }

    FontColorSize[] m_ColorSizes = [];

    public FontColorSize GetColorSize(string pattern) => Array.Find(m_ColorSizes, one => one.pattern == pattern);
}
