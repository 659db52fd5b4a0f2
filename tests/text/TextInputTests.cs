namespace Cloverfold.Tests;

public class TextInputTests
{
    [PlayTest]
    public void Typing_changes_the_text_from_the_click_to_enter()
    {
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(CanvasPicker), typeof(PointerHub));
        var field = new SceneObject("Field", typeof(RectTransform));
        field.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)field.Transform).SizeDelta = new(400, 60);
        field.Add<Text>();
        var input = field.Add<TextInput>();
        input.MaxLength = 6;
        var told = new List<string>();
        input.Changed.Add(told.Add);
        input.Submitted.Add(text => told.Add(text + "!"));

        Play.Type("lost");
        Play.Tap(new Vector2(640, 360));
        Play.Type("Ёж");
        Play.Tap(new Vector2(450, 360)); // the caret goes before the first letter
        Play.Press(Key.Right);
        Play.Type("a\n");
        Play.Press(Key.Backspace);
        Play.Press(Key.End);
        Play.Type("123456");
        Assert.False(Leaves());
        Play.Type("lost");
        Assert.Equal(["Ёж", "Ёa ж", "Ёaж", "Ёaж123", "Ёaж123!"], told);
        Assert.Equal("Ёaж123", field.Get<Text>().text);
        Assert.True(Leaves());
    }

    /// <summary>Whether the back key reaches the game.</summary>
    static bool Leaves()
    {
        var window = (HeadlessWindow)App.Window;
        window.Press(Key.Escape);
        Play.Frames(1);
        bool down = Pointer.BackDown;
        window.Release(Key.Escape);
        Play.Frames(1);
        return down | Pointer.BackUp;
    }
}
