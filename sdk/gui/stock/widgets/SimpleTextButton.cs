namespace Vantor.SDK;

/// <summary>A list entry that is a button with a text.</summary>
public class SimpleTextButton : SimpleButtonItem
{
    public Text text;

    public void Init(Action onClick, string text)
    {
        BindClick(onClick);
        if (this.text != null)
            this.text.text = text;
        Init();
    }
}
