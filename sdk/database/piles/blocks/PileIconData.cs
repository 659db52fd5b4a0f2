namespace Vantor.SDK;

public class PileIconData : PileData, IPileDataIcon
{
    [Stored] Sprite icon;

    public PileIconData() { }
    public PileIconData(Sprite icon) => this.icon = icon;

    public Sprite Icon => icon;
}
