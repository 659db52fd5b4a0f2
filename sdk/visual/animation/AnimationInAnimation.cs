namespace Vantor.SDK;

/// <summary>Lets an animation clip control other animators by calling these methods.</summary>
public class AnimationInAnimation : SceneComponent
{
    [Stored] Animator[] animators = [];

    public void SwitchAnimation(string name) => Array.ForEach(animators, animator => animator.Play(name));
    public void SetBoolOn(string name) => SetBool(name, true);
    public void SetBoolOff(string name) => SetBool(name, false);
    public void SetBool(string name, bool value) => Array.ForEach(animators, animator => animator.SetBool(name, value));
    public void SetTrigger(string name) => Array.ForEach(animators, animator => animator.SetTrigger(name));
}
