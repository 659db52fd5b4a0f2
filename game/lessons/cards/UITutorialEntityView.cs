namespace Vantor.Game;

/// <summary>Lets a figure on a lesson's card play the animation whose trigger is named like the record's key.</summary>
public class UITutorialEntityView : SceneComponent
{
    public List<Animator> animators = [];

    public void Init(string key)
    {
        foreach (var animator in animators)
            if (animator.HasParameter(Maths.Hash(key)))
                animator.SetTrigger(key);
    }
}
