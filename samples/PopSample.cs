namespace Vantor.Samples;

/// <summary>Lets its object pop up again.</summary>
public sealed class PopSample : SceneComponent
{
    public void Pop() => SceneObject.Get<Animator>().Play("Pop", 0, 0);
}
