namespace Vantor.SDK;

/// <summary>Tints some particle systems, and makes its object smaller while the camera is close.</summary>
public class ColoringParticle : SceneComponent
{
    [Stored] Particles[] particles = [];

    /// <summary>Always reads as white.</summary>
    public Color color
    {
        get => Color.White;
        set
        {
            foreach (var system in particles)
                system.StartColor = new ParticleColor(value with { A = 1 }, value with { A = 0.75f });
            if (Camera.Main is { } camera && camera != null)
                Transform.LocalScale = new Vector3(0.2f + 0.8f * Math.Clamp(camera.Size / 5, 0, 1));
        }
    }
}
