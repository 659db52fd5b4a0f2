namespace Vantor.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    readonly int samples;

    /// <param name="samples">The samples per pixel for anti-aliasing: 1, 2, 4 or 8.</param>
    public RenderTarget(int width, int height, int samples = 1) : base(Math.Max(1, width), Math.Max(1, height)) =>
        this.samples = samples is 2 or 4 or 8 ? samples : 1;

    public int Samples => samples;

    public override bool IsReadable => true;

    /// <summary>Reads back what was drawn. Slow: it waits for the device.</summary>
    public override Color32[] GetPixels() => PictureMath.Straight(ReadPremultiplied());

    /// <summary>Copies the current contents into a new texture.</summary>
    public Texture Copy()
    {
        var copy = Create(Width, Height);
        copy.ObjectName = ObjectName;
        copy.SetPixels(GetPixels());
        return copy;
    }

    byte[] ReadPremultiplied()
    {
        var pixels = new byte[Width * Height * 4];
        int target = Prepare();
        if (target != 0)
            Drawing.Device!.Read(target, Width, Height, pixels);
        return pixels;
    }

    private protected override int Create(IDrawDevice device) => device.CreateTarget(Width, Height, samples);
}
