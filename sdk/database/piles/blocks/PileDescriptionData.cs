namespace Vantor.SDK;

public class PileDescriptionData : PileData
{
    public StringLocale Text = "";
}
