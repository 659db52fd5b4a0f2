namespace Vantor.Game;

// A speaker who stands on the map: the tail that points there, and the talking animation. Only one character talks at a time.
public partial class UITutorialInterface
{
    static readonly int talkHash = Maths.Hash("Talk");
    static readonly int[] allowedStateHashes = Array.ConvertAll<string, int>(["Idle", "Idle1", "Idle2", "Idle3", "Idle4"], static name => Maths.Hash(name));

    static Animator activeUnit;
    static int activeAnimation;

    [Stored, Description("points from the panel at the speaker")]
    RectTransform tail;

    Vector2 startTailSize;
    Coroutine tailRoutine;

    public static void StartMobTalking(EntityBase entity) => StartMobTalking(entity.GetViewComponentInChildren<Animator>());

    /// <summary>Only an idle character talks; other animations are not interrupted.</summary>
    public static void StartMobTalking(Animator animator)
    {
        StopMobTalking();
        if (animator == null || !animator.HasState(0, talkHash))
            return;
        animator.Advance(0);
        activeAnimation = animator.Current().Hash;
        if (Array.IndexOf(allowedStateHashes, activeAnimation) < 0)
            return;
        activeUnit = animator;
        animator.Play(talkHash);
        animator.Advance(0);
    }

    public static void StopMobTalking()
    {
        if (activeUnit != null && activeUnit.Current().Hash == talkHash)
            activeUnit.Play(activeAnimation);
        activeUnit = null;
    }

    /// <summary>Without a target the tail stands under the portrait.</summary>
    public void AttachTail(Transform target)
    {
        this.StopCoroutine(ref tailRoutine);
        if (target != null)
        {
            tailRoutine = StartCoroutine(FollowWithTail(target));
            return;
        }
        tail.LocalPosition = new(tail.Parent.ToLocal(mobPanel.Transform.Position).X, tail.LocalPosition.Y, 0);
        tail.SizeDelta = startTailSize;
    }

    IEnumerator FollowWithTail(Transform target)
    {
        var (tailParent, panelParent) = ((RectTransform)tail.Parent, (RectTransform)mainPanel.Parent);
        var width = tailParent.Size.X;
        // The first step is so long that everything snaps into place.
        for (var seconds = 1000f; target != null; seconds = FrameTime.Delta)
        {
            var onScreen = GameCamera.Camera.WorldToScreen(target.Position);
            var point = GUIManager.PositionConvert(onScreen, CoordSpace.ScreenSpace, CoordSpace.UISpace);
            var (slow, quick) = (Math.Min(seconds * 10, 1), Math.Min(seconds * 25, 1));
            if (position is TutorialPosition.Top or TutorialPosition.Bottom)
            {
                var wanted = Math.Clamp(tailParent.ToLocal(point).X, 0, Math.Max(panelParent.Size.X - mainPanel.Size.X, 0));
                mainPanel.AnchoredPosition = Vector2.Lerp(mainPanel.AnchoredPosition, mainPanel.AnchoredPosition with { X = wanted }, slow);
            }
            var x = tailParent.ToLocal(point).X;
            tail.LocalPosition = Vector3.Lerp(tail.LocalPosition, new(Math.Clamp(x, 0, width), tail.LocalPosition.Y, 0), quick);
            var share = Math.Clamp((1.5f - MathF.Abs(x / (width / 2) - 1)) * (2 - MathF.Abs(onScreen.Y / (GameLoop.ScreenSize.Y / 2f) - 1)), 0, 1);
            tail.SizeDelta = Vector2.Lerp(tail.SizeDelta, startTailSize * (share < 0.5f ? 0 : share), slow);
            yield return null;
        }
        yield return null;
        tail.SceneObject.SetActive(false);
    }
}
