/*
 * Lets coins fly to an icon as particles and counts those that have arrived. Gain emits them and
 * raises the number in flight; EveryFrame pulls the live ones closer and counts each one that has
 * expired since.
 */
namespace Vantor.Samples;

/// <summary>Sends coins to a counter, which counts each as it arrives.</summary>
public sealed class GainSample : SceneComponent
{
    public Transform Counter;
    public Text Number;
    public PopSample Icon;

    readonly Particle[] live = new Particle[40];
    int flying, counted;

    public void Gain()
    {
        SceneObject.Get<Particles>().Emit(12);
        flying += 12;
    }

    protected override void EveryFrame()
    {
        if (flying == 0)
            return;
        var coins = SceneObject.Get<Particles>();
        int count = coins.Read(live);
        for (int i = 0; i < count; i++)
        {
            // Age runs from 0 to 1. Its fourth power makes the pull weak at first, a sixteenth of
            // full strength at half the lifetime, and the cap of 1 prevents overshooting.
            float age = 1 - live[i].Remaining / live[i].StartLifetime;
            live[i].Position += (Icon.Transform.Position - live[i].Position) * Math.Min(FrameTime.Delta * 60 * 0.6f * MathF.Pow(age, 4), 1);
        }
        coins.Write(live, count);
        for (; flying > count; flying--)
        {
            Number.text = (++counted).ToString();
            Icon.Pop();
        }
    }
}
