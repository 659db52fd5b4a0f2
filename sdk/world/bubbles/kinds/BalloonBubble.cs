namespace Vantor.SDK;

/// <summary>A balloon that rises until it is stopped or destroyed.</summary>
[UpdateOrder(1)]
public class BalloonBubble : Bubble
{
    const float Speed = 3;

    [Description("the pictures to choose from")]
    public Sprite[] sprite = [];
    public SpritePainter image;

    bool isRising;
    float height;

    /// <summary>Picks a picture at random and starts to rise from the group's origin.</summary>
    public void Reset()
    {
        image.Sprite = sprite[Dice.Range(0, sprite.Length)];
        (isRising, height) = (true, 0);
        Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>Stops the rise and destroys this component.</summary>
    public void StopBaloon()
    {
        isRising = false;
        Destroy(this);
    }

    // This runs after the group's layout, which would pull a new balloon back into the fan.
    protected override void AfterFrame()
    {
        if (!isRising)
            return;
        height += FrameTime.Delta * Speed;
        Transform.LocalPosition = new(0, height, 0);
    }
}
