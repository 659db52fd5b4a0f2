namespace Vantor.SDK;

/// <summary>Writes a text into the first interface target that is a text.</summary>
public class TutorialActionModifyText : TutorialAction
{
    public StringLocale Text;

    protected override void Begin()
    {
        if (GetUITargets().ConvertAll(target => target.Get<Text>()).Find(found => found != null) is { } label)
            label.text = Text.IsAssigned() ? Text.Text : "";
        Complete();
    }

    protected override string Autoname() => Text.IsAssigned() ? ": " + Text.Tag : "";
}
