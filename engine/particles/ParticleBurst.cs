namespace Vantor.Engine;

/// <summary>Particles that come all at once: `12`, or `8..12@0.3` some seconds after the start.</summary>
public struct ParticleBurst : IMadeFromText
{
    public ParticleValue Count;
    [Description("seconds after the start")] public float Time;

    void IMadeFromText.MakeFromText(string text)
    {
        int at = text.IndexOf('@');
        IMadeFromText count = new ParticleValue();
        count.MakeFromText(at < 0 ? text : text[..at]);
        Count = (ParticleValue)count;
        Time = at < 0 ? 0 : (float)TextForms.Read(typeof(float), text[(at + 1)..]);
    }
}
