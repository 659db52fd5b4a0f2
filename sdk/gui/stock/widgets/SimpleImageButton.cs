namespace Vantor.SDK;

/// <summary>A list entry that is a button with a picture.</summary>
public class SimpleImageButton : SimpleButtonItem
{
    public Image image;

    public void Init(Action onClick, Sprite image)
    {
        BindClick(onClick);
        if (this.image != null)
            this.image.Sprite = image;
        Init();
    }
}
