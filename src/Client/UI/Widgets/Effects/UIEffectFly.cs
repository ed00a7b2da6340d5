namespace Vexal.UI
{
    /// <summary>Lets several lights fly on different curves from one of nine positions to the target.</summary>
    public class UIEffectFly : Component
    {
        const int LightEffect = 5134, LightOrder = 2500;

        Transform? m_tran1, m_tran2, m_tran3, m_tran4, m_tran5, m_tran6, m_tran7, m_tran8, m_tran9, m_endTran;
        public int NUMBER = 5;
        /// <summary>Seconds for the first light. Each following one takes LOADTIME seconds less.</summary>
        public float SPEED = 2, LOADTIME = 0.1f;

        public void StartFly(int index)
        {
            Transform?[] starts = [m_tran1, m_tran2, m_tran3, m_tran4, m_tran5, m_tran6, m_tran7, m_tran8, m_tran9];
            if (index >= 1 && index <= starts.Length && starts[index - 1] is { } start && m_endTran is { } end)
                GetVector3Pos(start.Position, end.Position);
        }

        public void GetVector3Pos(Vector3 start, Vector3 end)
        {
            float distance = Vector3.Distance(start, end);
            if (distance == 0) return;
            var direction = (start - end) / distance;
            var side = new Vector3(-direction.Y, direction.X, 0);
            for (int i = 0; i < NUMBER; i++)
            {
                var bend = start + side * Chance.Float(-distance, distance) * 0.7f + direction * distance * 0.4f;
                if (EffectMgr.Instance.PlayUIEffect(LightEffect, LightOrder, At, true) is not { } light) return;
                light.At.Position = start;
                var flight = light.Owner.GetOrAdd<BezierMove>();
                flight.duration = SPEED - LOADTIME * i;
                flight.Begin(start, bend, end, () =>
                {
                    light.Stop();
                    flight.Destroy();
                });
            }
        }
    }
}

/// <summary>Sets the draw order of one part of a window.</summary>
[PublicApi] public class EffectRenderSort : Component
{
    int m_RendererOrder;
    protected override void OnEnabled() { if (Get<Drawable>() is { } renderer) renderer.PieceOrder = m_RendererOrder; }
}

/// <summary>Sets the draw order of all parts below it.</summary>
[PublicApi] public class RenderOrder : Component
{
    public int order = 10000;

    protected override void OnEnabled()
    {
        Owner.SetLayer(LayerUtility.UILayer, true);
        foreach (var renderer in Owner.FindAllBelow<Drawable>(true)) renderer.PieceOrder = order;
    }
}
