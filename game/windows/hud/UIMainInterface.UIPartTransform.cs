namespace Vantor.Game;

public partial class UIMainInterface
{
    /// <summary>Moves one piece of the main interface between its designed place and a hidden one.</summary>
    public class UIPartTransform
    {
        public enum Mode { Any = 0, All = 1 }

        [Flags]
        public enum Skip { OnDisable = 1, OnEnable = 2 }

        /// <summary>Scale changes the size of the rectangle, not the scale of the transform.</summary>
        [Flags]
        public enum Change { Position = 1, Pivot = 2, Scale = 4 }

        public RectTransform Transform;

        [Description("whether any or all of the parts in ShowIf must be visible")] public Mode ShowIfMode;
        [UIPart, Description("the piece shows only while any or all of these parts are visible")] public List<string> ShowIf = [];

        [Description("whether any or all of the parts in HideIf hide it")] public Mode HideIfMode;
        [UIPart, Description("the piece hides while any or all of these parts are visible")] public List<string> HideIf = [];

        [Description("the properties that move")] public Change affect = Change.Position | Change.Pivot;
        [Description("the pivot that it slides to when it is hidden")] public Vector2 HiddenPivot = new(-1, -1);
        [Description("the position that it slides to when it is hidden")] public Vector2 HiddenAnchoredPosition;
        [Description("the size of the rectangle while it is hidden")] public Vector2 hiddenScale;
        [Description("in seconds, at most 1")] public float animationTime = 1;
        [Description("switches the object off once it is hidden")] public bool DisableOnHide;
        [Description("the changes that are not animated")] public Skip skipMode;

        readonly Dictionary<string, PartStatus> registeredElements = [];
        PartStatus[] registeredElementsList = [];
        Vector2 startingAnchoredPosition, startingPivot, _startingScale;
        UIMainInterface owner;
        Coroutine animation;

        public bool IsVisible { get; set; } = true;

        internal Vector2 Slide => Transform.AnchoredPosition - startingAnchoredPosition;

        public bool Init(UIMainInterface _owner)
        {
            if (Transform == null || _owner == null)
            {
                EngineLog.Error("Tweener in UIMainInterface is referencing to null RectTransform");
                return false;
            }
            owner = _owner;
            startingAnchoredPosition = Transform.AnchoredPosition;
            startingPivot = Transform.Pivot;
            _startingScale = Transform.SizeDelta;
            IsVisible = true;
            foreach (var name in ShowIf)
                registeredElements[name] = new PartStatus(name, true);
            foreach (var name in HideIf)
                registeredElements[name] = new PartStatus(name, false);
            registeredElementsList = [.. registeredElements.Values];
            return true;
        }

        /// <summary>Shows or hides the piece, whatever the parts say.</summary>
        public void SetVisible(bool visible, bool animated)
        {
            foreach (var status in registeredElementsList)
                status.IsVisible = visible == status.ShowIfVisible;
            UpdateVisibility(animated, true);
        }

        public void SetVisible(string partName, bool visible, bool animated)
        {
            if (!registeredElements.TryGetValue(partName, out var status))
            {
                EngineLog.Error($"{partName} do not control {Transform}, but SetVisible for it was called.");
                return;
            }
            status.IsVisible = visible;
            UpdateVisibility(animated && !skipMode.HasFlag(visible ? Skip.OnEnable : Skip.OnDisable), false);
        }

        /// <summary>Reads the visibility of all parts again.</summary>
        public void ResetVisible(bool animated)
        {
            foreach (var status in registeredElementsList)
                status.IsVisible = !GUIManager.IsUIHidden(status.Name);
            UpdateVisibility(animated, true);
        }

        public void UpdateVisibility(bool animated, bool forced)
        {
            var wasVisible = IsVisible;
            IsVisible = ShouldBeVisible();
            if ((IsVisible == wasVisible && !forced) || Transform == null)
                return;
            owner.StopCoroutine(animation);
            animation = null;
            if (DisableOnHide)
                Transform.SceneObject.SetActive(true);
            if (animated)
                animation = owner.StartCoroutine(Animate());
            else
                ApplyEndState();
        }

        bool ShouldBeVisible()
        {
            int showing = 0, hiding = 0;
            foreach (var status in registeredElementsList)
            {
                if (status.IsVisible && status.ShowIfVisible)
                    showing++;
                else if (status.IsVisible)
                    hiding++;
            }
            var mayShow = showing == ShowIf.Count || (ShowIfMode == Mode.Any && showing > 0);
            var mustHide = hiding > 0 && (HideIfMode == Mode.Any || hiding == HideIf.Count);
            return mayShow && !mustHide;
        }

        IEnumerator Animate()
        {
            // What flies to a counter arrives before the counter leaves.
            var counters = IsVisible ? [] : Transform.SceneObject.GetAllBelow<ResourceIndicator>();
            do
                yield return null;
            while (counters.Exists(static counter => !counter.IsAnimationActive));
            for (var time = 0f; time < Math.Min(animationTime, 1);)
            {
                time = Math.Min(time + FrameTime.Delta, 1);
                MoveTowardsEndState(time);
                // It comes to rest half-way through. Until then, whoever taps there has seen what lies below, such as a field.
                if (IsVisible && time < animationTime / 2)
                    PressGuard.MarkChanged(Transform.SceneObject);
                yield return null;
            }
            ApplyEndState();
            animation = null;
        }

        void ApplyEndState()
        {
            MoveTowardsEndState(1);
            if (DisableOnHide && !IsVisible)
                Transform.SceneObject.SetActive(false);
        }

        void MoveTowardsEndState(float share)
        {
            if (affect.HasFlag(Change.Pivot))
                Transform.Pivot = Vector2.Lerp(Transform.Pivot, IsVisible ? startingPivot : HiddenPivot, share);
            if (affect.HasFlag(Change.Position))
                Transform.AnchoredPosition = Vector2.Lerp(Transform.AnchoredPosition, IsVisible ? startingAnchoredPosition : HiddenAnchoredPosition, share);
            if (affect.HasFlag(Change.Scale))
                Transform.SizeDelta = Vector2.Lerp(Transform.SizeDelta, IsVisible ? _startingScale : hiddenScale, share);
        }

        /// <summary>The visibility of one watched part, as it was reported last.</summary>
        public class PartStatus(string name, bool showIfVisible)
        {
            public readonly string Name = name;
            public readonly bool ShowIfVisible = showIfVisible;
            public bool IsVisible = showIfVisible;
        }
    }
}
