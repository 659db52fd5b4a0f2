/*
 * Empties its text before a card is filled, then shows the text of a record of its own kind.
 */
namespace Vantor.Game;

public class UITutorialText : UITutorialPart
{
    public Text text;

    public override void PreOpen() => text.text = "";

    public override void Open(UITutorialData data)
    {
        if (data is UIData record)
            text.text = record.text;
    }

    public class UIData : UITutorialData
    {
        public StringLocale text;
    }
}
