namespace Vantor.SDK;

public class PileTitleData : PileData
{
    public StringLocale Text = "";
}
