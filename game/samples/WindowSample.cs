namespace Vantor.Game;

/// <summary>Opens and closes as a window does; closed half-way, it turns round.</summary>
public sealed class WindowSample : SceneComponent
{
    bool isClosing;

    public void Open()
    {
        SceneObject.SetActive(true);
        Show("Show");
    }

    public void Close() => Show("Hide");

    /// <summary>Called at the end of "Hide".</summary>
    public void AnimatorFinish()
    {
        if (isClosing) SceneObject.SetActive(false);
    }

    void Show(string name)
    {
        isClosing = name == "Hide";
        var animator = SceneObject.Get<Animator>();
        var state = animator.Current();
        if (state.NormalizedTime >= 1) animator.Play(name, 0, 0);
        else if (!state.Is(name)) animator.Play(name, 0, 1 - state.NormalizedTime);
        animator.Advance(0);
    }
}
