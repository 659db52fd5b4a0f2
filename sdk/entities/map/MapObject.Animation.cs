namespace Vantor.SDK;

// The squash of a tap, the idle breathing, and the lift and fade of a drag.
public partial class MapObject
{
    const float PumpTime = 0.3f, IdleTime = 2;
    const float DragLift = 0.5f, DragValue = 0.6f, DragSpeed = 2.5f;

    /// <summary>How much a thing fades over a place where it cannot stay, so that the marks of the cells are seen through it.</summary>
    const float FaintFade = 0.8f;

    /// <summary>Large objects squash less.</summary>
    float animationKoef = 1;

    FloatLinearTweener tweener;
    List<SpriteInfoBackup> tweenerData;

    /// <summary>Whether it fades more while the player carries it, so that what lies under it is seen.</summary>
    public bool IsCarriedFaintly
    {
        get;
        set
        {
            field = value;
            if (tweener != null)
                tweener.ApplyValue();
        }
    }

    Vector3 TweenBaseScale => Is2DRoot ? baseScale : Vector3.One;

    public Vector3 AnimKoef(Vector3 scale) => Vector3.Lerp(Vector3.One, scale, animationKoef);

    public void PlayAppearance() => Squash(Is2DRoot ? new(0.2f, 0.2f, 1) : Vector3.One);

    public void Pump() => Squash(Vector3.One);

    /// <summary>Lets an object breathe; by default, the scaling root.</summary>
    public void StartIdle(SceneObject target = null)
    {
        var scale = target != null ? baseScale : TweenBaseScale;
        TweenScaleIdle.Begin(OrRoot(target), IdleTime, scale, Vector3.One, new(1.05f, 0.95f, 1.05f), new(0.95f, 1.05f, 0.95f), Vector3.One);
    }

    /// <summary>The breathing ends with its current cycle.</summary>
    public void StopIdle(SceneObject target = null) => TweenScaleIdle.Stop(OrRoot(target));

    public void OnDragStart()
    {
        Pump();
        if (tweener == null && Transform.ChildCount > 0)
            SetUpDragEffect();
        if (tweener != null)
            tweener.PlayForward();
    }

    public void OnDragEnd()
    {
        if (tweener != null)
            tweener.PlayReverse();
    }

    public void SelectSkipToEnd()
    {
        if (tweener != null)
            tweener.value = tweener.to;
    }

    SceneObject OrRoot(SceneObject target) => target != null ? target : ScalingRoot.SceneObject;

    void Squash(Vector3 from)
    {
        if (ScalingRoot == null || !IsActiveAndEnabled)
            return;
        var flat = AnimKoef(new(1.1f, 0.8f, Is2DRoot ? 1 : 1.1f));
        var tall = AnimKoef(new(0.95f, 1.1f, Is2DRoot ? 1 : 0.95f));
        TweenScaleMulti.Begin(ScalingRoot.SceneObject, PumpTime, TweenBaseScale, from, flat, tall, Vector3.One);
    }

    void ResetScale()
    {
        if (ScalingRoot != null)
            ScalingRoot.LocalScale = baseScale * ScalingRoot.LocalScale.Sign();
    }

    void SetUpDragEffect()
    {
        var group = SceneObject.GetBelow<SortGroup>(true);
        if (group != null)
            group.SortOrder++;
        var child = Transform.Child(0);
        var rest = child.LocalPosition;
        tweener = SceneObject.Add<FloatLinearTweener>();
        tweener.Set(1, 1, DragValue, DragSpeed, DragSpeed, Apply, Finish);

        void Apply(float value)
        {
            var alpha = value * value;
            SetAlpha(1 - (1 - alpha) * (IsCarriedFaintly ? Math.Max(FaintFade, dragFade) : dragFade));
            if (data != null && data.RaiseWhenDrag && child != null)
                child.LocalPosition = rest + new Vector3(0, DragLift * (1 - MathF.Min(alpha, 1)), 0);
        }

        void Finish(bool isForward)
        {
            if (isForward)
                return;
            Pump();
            Apply(1);
            foreach (var backup in tweenerData)
                backup.Restore();
            tweenerData = null;
            if (group != null)
                group.SortOrder--;
            Destroy(tweener);
            tweener = null;
        }
    }

    void EndDragEffectNow()
    {
        if (tweener != null)
            tweener.onFinished(false);
    }

    void SetAlpha(float alpha)
    {
        tweenerData ??= SceneObject.GetAllBelow<Painter>(true).FindAll(static painter => painter is SpritePainter or MeshPainter)
            .ConvertAll(static painter => new SpriteInfoBackup(painter));
        foreach (var backup in tweenerData)
            backup.SetAlpha(alpha);
    }

    /// <summary>Draws a painter above the rest of the world during a drag, and remembers how it was.</summary>
    sealed class SpriteInfoBackup
    {
        static readonly int ColorProperty = Material.PropertyId("_Color");

        readonly Painter painter;
        readonly Color color = Color.White;
        readonly SortLayer layer;
        readonly int order;

        public SpriteInfoBackup(Painter painter)
        {
            this.painter = painter;
            layer = painter.SortLayer;
            order = painter.SortOrder;
            if (painter is SpritePainter sprite)
                color = sprite.Color;
            else if (painter.SharedMaterial != null)
                color = painter.SharedMaterial.Color;
            if (layer.Value >= 1)
                return;
            painter.SortLayer = SortLayers.Default;
            painter.SortOrder = (layer.Value - SortLayers.All[0].Value) * 100 + order + 100;
        }

        public void SetAlpha(float alpha)
        {
            if (painter == null)
                return;
            var faded = color with { A = color.A * alpha };
            if (painter is SpritePainter sprite)
                sprite.Color = faded;
            else
                (painter.Block ??= new()).Set(ColorProperty, faded);
        }

        public void Restore()
        {
            if (painter == null)
                return;
            SetAlpha(1);
            painter.SortLayer = layer;
            painter.SortOrder = order;
        }
    }
}
