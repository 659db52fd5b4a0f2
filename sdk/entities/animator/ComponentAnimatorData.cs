namespace Vantor.SDK;

/// <summary>Drives the animators of an entity's view. Without a view, commands do nothing and times are 0.</summary>
public class ComponentAnimatorData : ComponentData<ComponentAnimator, ComponentAnimatorSettings>
{
    [Stored, Description("drives all animators of the view, not only the first")]
    bool useMultipleAnimators;

    Animator[] animators = [];
    bool isEnabled = true;

    public bool UseMultipleAnimators
    {
        get => useMultipleAnimators;
        set
        {
            if (useMultipleAnimators == value)
                return;
            useMultipleAnimators = value;
            if (View != null)
                CollectAnimators();
        }
    }

    /// <summary>The first animator, or null.</summary>
    public Animator animator => animators.First();

    /// <summary>In seconds.</summary>
    public float AnimationLength => CurrentState.Length;

    public float TimeTillAnimationEnd => (1 - CurrentState.NormalizedTime) * CurrentState.Length;

    AnimatorState CurrentState => animator == null ? default : animator.Current();

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        CollectAnimators();
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        animators = [];
    }

    /// <summary>Also holds for later views.</summary>
    public void SetEnable(bool enabled)
    {
        isEnabled = enabled;
        for (var i = animators.Length - 1; i >= 0; i--)
            animators[i].Enabled = enabled;
    }

    public bool HasState(string name) => Array.Exists(animators, one => one.HasState(0, Maths.Hash(name)));

    public void SwitchToState(string name) => ForEachControlled(name, static (one, state) => one.Play(state));

    /// <summary>Plays the current state from that point. During a transition, it plays the state that is being entered.</summary>
    public void ForceNomralizedTime(float value) => ForEachControlled(value, static (one, time) =>
        one.Play(one.Next().Length > 0 ? one.Next().Hash : one.Current().Hash, 0, time));

    public void UpdateAnimator(float deltaTime) => ForEachControlled(deltaTime, static (one, seconds) => one.Advance(seconds));

    public void ResetTrigger(params string[] triggers)
    {
        for (var i = animators.Length - 1; i >= 0; i--)
            for (var j = triggers.Length - 1; j >= 0; j--)
                animators[i].ResetTrigger(triggers[j]);
    }

    public bool HasParameter(string name) => HasParameter(Maths.Hash(name));
    public bool HasParameter(int hash) => Array.Exists(animators, one => one.HasParameter(hash));

    public void SetTrigger(string name) => SetTrigger(Maths.Hash(name));
    public void SetFloat(string name, float value) => SetFloat(Maths.Hash(name), value);
    public void SetInteger(string name, int value) => SetInteger(Maths.Hash(name), value);
    public void SetBool(string name, bool value) => SetBool(Maths.Hash(name), value);

    public void SetTrigger(int hash)
    {
        foreach (var one in animators)
            one.SetTrigger(hash);
    }

    public void SetFloat(int hash, float value)
    {
        foreach (var one in animators)
            one.SetFloat(hash, value);
    }

    public void SetInteger(int hash, int value)
    {
        foreach (var one in animators)
            one.SetInt(hash, value);
    }

    public void SetBool(int hash, bool value)
    {
        foreach (var one in animators)
            one.SetBool(hash, value);
    }

    void CollectAnimators()
    {
        if (useMultipleAnimators)
            animators = [.. View.SceneObject.GetAllBelow<Animator>(true)];
        else
            animators = GetComponent<Animator>() is { } first ? [first] : [];
        SetEnable(isEnabled);
    }

    void ForEachControlled<T>(T argument, Action<Animator, T> action)
    {
        for (var i = animators.Length - 1; i >= 0; i--)
            if (animators[i].Controller != null)
                action(animators[i], argument);
    }
}
