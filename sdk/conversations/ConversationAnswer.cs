namespace Vantor.SDK;

/// <summary>One answer to a question. A free one may be written as its text key alone.</summary>
public class ConversationAnswer : IMadeFromText
{
    [Stored] StringLocale text = new();

    [Stored, Description("taken when the player chooses nothing")]
    bool isDefault;

    [Stored, Description("what the player pays to choose it")]
    Item[] price = [];

    public ConversationAnswer() { }

    public ConversationAnswer(StringLocale text, Item[] price) => (this.text, this.price) = (text, price);

    public string Text => text.Text;
    public bool IsDefault => isDefault;
    public Item[] Price => price;
    public bool IsFree => price.Length == 0;

    void IMadeFromText.MakeFromText(string key) => text = key;
}
