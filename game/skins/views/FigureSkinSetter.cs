namespace Vantor.Game;

/// <summary>Gives a walking figure other frames for each skin, without disturbing its animator.</summary>
public class FigureSkinSetter : SkinSetter
{
    [Stored] Figure figure;
    [Stored] List<FigureSkin> figureSkins = [];

    public override void SetSkin(Skin skin)
    {
        if (figureSkins.Find(frames => frames.skinId == skin.ID) is { } found)
            figure.SetMovements(found.idle, found.walk, found.walkBack, found.eat, found.hungry);
    }

    public class FigureSkin
    {
        [Id(typeof(SkinDatabase))] public int skinId = -1;
        public Sprite idle, walk, walkBack, eat, hungry;
    }
}
