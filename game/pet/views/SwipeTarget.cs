namespace Vantor.Game;

/// <summary>A part of the pet that counts one stroke each time the pointer enters it.</summary>
public class SwipeTarget
{
    [Stored] HitBox collider;

    bool isTouched;

    public HitBox Collider => collider;
    public SceneObject SceneObject => collider.SceneObject;

    /// <summary>Returns true unless the pointer was on it already.</summary>
    public bool TrySwipe()
    {
        var isNew = !isTouched;
        isTouched = true;
        return isNew;
    }

    public void Leave() => isTouched = false;
}
