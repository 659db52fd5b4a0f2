namespace Vantor.Game;

/// <summary>Tints several images, each from its own colour towards a common one.</summary>
public class UI_TweenColor : TweenBase
{
    [Description("left out, the image of its own object")] public Image[] myImages = [];
    public Color color = Color.White;

    Color[] defColors = [];

    public void Set(float t)
    {
        for (var i = 0; i < defColors.Length; i++)
            myImages[i].Color = Color.Lerp(defColors[i], color, t);
    }

    /// <summary>Stops the tween and gives the images their own colours back.</summary>
    public void Reset()
    {
        Enabled = false;
        ResetToBeginning();
        Set(0);
    }

    protected override void WhenCreated()
    {
        if (myImages.Length == 0)
            myImages = [.. SceneObject.GetAll<Image>()];
        defColors = Array.ConvertAll(myImages, static image => image.Color);
        base.WhenCreated();
    }

    protected override void OnUpdate(float factor, bool isFinished) => Set(factor);
}
