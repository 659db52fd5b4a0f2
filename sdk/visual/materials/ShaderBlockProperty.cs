namespace Vantor.SDK;

/// <summary>Switches one value of a painter's look between two that designers chose. The material, which others share, stays as it is.</summary>
public abstract class ShaderBlockProperty : SceneComponent
{
    public abstract object Value { get; set; }

    public abstract void Activate();
    public abstract void Deactivate();

    public void Toggle(bool isActive)
    {
        if (isActive)
            Activate();
        else
            Deactivate();
    }
}
