namespace Vantor.SDK;

/// <summary>A box of texts that switches to the mode named after a speaker's position. It shows a phrase or a name.</summary>
public class UIConversationHolder : SceneComponent
{
    [Stored] Holder[] holders = [];

    [Stored, Description("has a mode for each position, such as Left and Right")]
    ModeSwitcher switcher;

    public void Init(ConversationPhrase phrase, ConversationSpeaker[] speakers) =>
        Show(Array.Find(speakers, static speaker => speaker.IsActive)?.Position ?? "", phrase.Text);

    public void Init(ConversationSpeaker speaker) => Show(speaker.Position, speaker.Character != null ? speaker.NameTag.Localize() : null);

    /// <summary>Switches to a position and shows a text there. Null keeps the present text.</summary>
    public void Show(string position, string text)
    {
        switcher.ResetMode();
        switcher.SetMode(position);
        if (text != null)
            foreach (var holder in holders)
                holder.SetText(text);
    }

    public class Holder
    {
        public Text text;
        public TextEffect effect = new();

        public void SetText(string value)
        {
            if (text != null && text.IsActiveAndEnabled)
                effect.Do(text, value);
        }
    }
}
