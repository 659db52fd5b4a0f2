namespace Vantor.Game;

/// <summary>
/// Presents items in a box that a tap opens and a second tap closes. It adds no items. It is a window of its own, or lies inside another
/// window that calls <see cref="Init"/>.
/// </summary>
public class UIRewardBox : WindowBase, IRewardWindow, IPointerClick
{
    public enum WindowState
    {
        Idle = 0,
        Opening = 1,
        Open = 2,
    }

    const string ParticlePool = "particles", IsOpenParameter = "isOpen";

    // The items of a skeleton box start to fly after this share of its opening.
    const float SkeletonOpeningShare = 0.5f;

    [Stored, Description("UIRewardBoxItem cells")]
    GUIList items;

    [Stored, Description("the template of the items that fly from the box to a cell")]
    AttractedParticles particles;

    [Stored, Description("a box with the clips stay_close, opens and stay; may be left out")]
    Puppet boxSkeletonGraphic;

    [Stored, Description("the box that is used without a skeleton; it has the parameter isOpen")]
    Animator boxAnimator;

    [Stored, MayBeLeftOut, Description("plays Show at the start; not used with a skeleton")]
    ClipPlayer windowAnimation;

    [Stored, Description("its modes are Idle, Opening and Open")]
    ModeSwitcher windowState;

    Action clickHandle;

    protected override bool IsEmbedded => Transform.Parent.SceneObject.GetAbove<WindowBase>(true) != null;

    bool HasSkeleton => boxSkeletonGraphic != null;

    void IRewardWindow.Show(Item[] rewards, SceneObject target, string filterID) => Delay.CallIn(() =>
    {
        if (this != null && !Open(rewards))
            Delay.Queue.CallInQueue(() => Open(rewards), Delay.Priority.High);
    }, 1f);

    public bool Open(Item[] rewards)
    {
        if (this == null || !Open())
            return false;
        Init(rewards, null);
        return true;
    }

    /// <summary>Starts the presentation without opening the box as a window.</summary>
    /// <param name="onDone">Called after the closing tap.</param>
    public void Init(Item[] rewards, Action onDone)
    {
        SceneObject.SetActive(true);
        StopAllCoroutines();
        StartCoroutine(WindowCycle(rewards, onDone));
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        var handle = clickHandle;
        clickHandle = null;
        handle?.Invoke();
    }

    IEnumerator WindowCycle(Item[] rewards, Action onDone)
    {
        ResetWindow();
        yield return WaitForTap();
        windowState.Mode = (int)WindowState.Opening;
        yield return PlayBoxOpen();
        yield return ShowItems(rewards);
        windowState.Mode = (int)WindowState.Open;
        yield return WaitForTap();
        if (HasSkeleton)
            SpawnDropAnimations(rewards);
        Close();
        onDone?.Invoke();
    }

    void ResetWindow()
    {
        items.Clear();
        if (HasSkeleton)
            boxSkeletonGraphic.Play(0, "stay_close", loop: true);
        else
        {
            boxAnimator.SetBool(IsOpenParameter, false);
            windowAnimation.Play(SHOW_TRIGGER);
        }
        windowState.Mode = (int)WindowState.Idle;
    }

    IEnumerator WaitForTap()
    {
        var isTapped = false;
        clickHandle = () => isTapped = true;
        while (!isTapped)
            yield return null;
    }

    IEnumerator PlayBoxOpen()
    {
        if (!HasSkeleton)
        {
            boxAnimator.SetBool(IsOpenParameter, true);
            yield return boxAnimator.WaitForAnimationEnd();
            yield break;
        }
        var opening = boxSkeletonGraphic.Play(0, "opens", loop: false);
        boxSkeletonGraphic.Queue(0, "stay", loop: true);
        yield return Yield.Seconds((opening?.End ?? 0) * SkeletonOpeningShare);
    }

    IEnumerator ShowItems(Item[] rewards)
    {
        for (var i = 0; i < rewards.Length; i++)
            items.GetItem<UIRewardBoxItem>(i).Init(rewards[i].Data, "", "");
        // The layout places the cells in this frame.
        yield return null;
        var flying = rewards.Length;
        for (var i = 0; i < rewards.Length; i++)
            SendParticles(rewards[i], items.GetItem<UIRewardBoxItem>(i), () => flying--);
        while (flying > 0)
            yield return null;
    }

    void SendParticles(Item reward, UIRewardBoxItem cell, Action onArrived)
    {
        var box = HasSkeleton ? boxSkeletonGraphic.Transform : boxAnimator.Transform;
        var burst = Pools.Find(ParticlePool).Spawn(particles.SceneObject, box.Position, null, Transform);
        burst.Transform.LocalScale = Vector3.One;
        burst.Get<AttractedParticles>().Set(cell.Transform, amount: reward.Count, itemId: reward.id, onHit: () => cell.Hit(reward.Count), onLastHit: () =>
        {
            cell.LastHit(reward.Count);
            onArrived();
        });
    }

    void SpawnDropAnimations(Item[] rewards)
    {
        for (var i = rewards.Length - 1; i >= 0; i--)
            DropAnimator.PlayParticleEffect(rewards[i].id, rewards[i].Count, items[i].SceneObject, DisplayType.Normal);
    }
}
