namespace Vantor.Game;

/// <summary>A step bubble that draws attention to itself while its step is unfinished.</summary>
public class AnimatedButton : SimpleImageButton
{
    [Stored, Description("it has the states active and off")] Animator animator;

    public void Init(Action onClick, Sprite image, bool animated)
    {
        Init(onClick, image);
        animator.Play(animated ? "active" : "off");
    }
}
