namespace Vantor.SDK;

public partial class FloatingElement
{
    /// <summary>One step of a pointer's path.</summary>
    /// <param name="offset">
    /// In world units. For an interface element it is in halves of its size from its centre: (1, 1) is the upper right corner.
    /// </param>
    public sealed class TargetElement(Transform target, Vector3 offset, Easing.EaseFunction easing)
    {
        public readonly Transform Target = target;

        /// <summary>Blends from this step to the next.</summary>
        public readonly Easing.EaseFunction Tweener = easing ?? Easing.linear;

        /// <summary>A rectangle on a canvas in the world, such as a bubble, is seen by the world's camera.</summary>
        public readonly CoordSpace Space =
            target != null && target.SceneObject.GetAbove<Canvas>(true) is { Root.Mode: not CanvasMode.World } ? CoordSpace.UISpace : CoordSpace.WorldSpace;

        /// <summary>In the world, or in the local units of the rectangle, whose size may change.</summary>
        public Vector3 Offset => Target is RectTransform rect ? new(rect.Size * (new Vector2(offset.X + 1, offset.Y + 1) / 2 - rect.Pivot), 0) : offset;

        /// <summary>False while the target is switched off, scrolled out of its list, or in the dark behind a window.</summary>
        public bool IsShown => Target != null && Target.SceneObject.ActiveInTree && !IsMasked() && !IsBehindWindow();

        public Vector2 GetPosition(RectTransform canvas) => Target == null ? Vector2.Zero
            : FloatingElement.GetPosition(Target is RectTransform ? Target.ToWorld(Offset) : Target.Position + Offset, Vector3.Zero, canvas, Space);

        public float Ease(float a, float b, float t) => Tweener(a, b, t);
        public Vector2 Ease(Vector2 a, Vector2 b, float t) => new(Ease(a.X, b.X, t), Ease(a.Y, b.Y, t));
        public Vector3 Ease(Vector3 a, Vector3 b, float t) => new(Ease(a.X, b.X, t), Ease(a.Y, b.Y, t), Ease(a.Z, b.Z, t));

        bool IsBehindWindow()
        {
            for (var i = WindowBase.Opened.Count - 1; i >= 0; i--)
                if (WindowBase.Opened[i] is var window && Target.IsChildOf(window.Transform))
                    return false;
                else if (!window.Settings.IsSecondary() && !window.Settings.IsHideDarkBack() && !window.Settings.IsTransparentBack())
                    return true;
            return false;
        }

        bool IsMasked()
        {
            if (Target is not RectTransform rect || rect.Parent == null || rect.Parent.SceneObject.GetAbove<Mask>() is not { Enabled: true } mask)
                return false;
            var center = mask.Transform.ToLocal(rect.ToWorld(new(rect.Rect.Center, 0)));
            return !((RectTransform)mask.Transform).Rect.Contains(new Vector2(center.X, center.Y));
        }
    }
}
