namespace Vantor.Engine;

/// <summary>Plays one clip on an animator's object under the caller's control of time.</summary>
public sealed class ClipGraph(Animator animator, AnimClip clip)
{
    readonly Pose pose = new(animator.SceneObject);
    double time;
    bool isDestroyed;

    public bool IsValid => !isDestroyed && animator != null && clip != null;

    /// <summary>Shows the clip at a time in seconds.</summary>
    public void Evaluate(float at) => Show(at);

    /// <summary>Advances by some seconds and fires the clip's events in that interval.</summary>
    public void Advance(float seconds)
    {
        double before = time;
        Show(time + seconds);
        if (IsValid)
            AnimCalls.Between(animator.SceneObject, clip, before, time);
    }

    /// <summary>Stops the clip and restores the object's previous pose.</summary>
    public void Destroy()
    {
        if (IsValid)
            pose.Rest();
        isDestroyed = true;
    }

    void Show(double at)
    {
        if (!IsValid)
            return;
        time = at;
        pose.Sample(clip, (float)(clip.Loop ? time % clip.Length : time));
        pose.Write();
    }
}
