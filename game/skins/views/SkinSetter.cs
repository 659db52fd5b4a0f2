namespace Vantor.Game;

/// <summary>One way to make a view look like a skin. A skin that it does not know changes nothing.</summary>
public abstract class SkinSetter : SceneComponent
{
    public abstract void SetSkin(Skin skin);
}
