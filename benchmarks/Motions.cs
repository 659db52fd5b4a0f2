/*
 * Measures the frame cost of animators with tweens and of particles, in time and in bytes, and the
 * processor share of the sound mixer. For the frame figures, Start or StartParticles builds the
 * load, then Time or Bytes runs 200 frames uncounted before it measures. The loads have to outlast
 * these frames, or the later ones would measure less work.
 */
namespace Cloverfold.Bench;

static class Motions
{
    const float Frame = 1 / 60f;

    /// <summary>
    /// With walking true and speed 1.0, above the 0.5 that Idle asks for, an animator ends up in
    /// Walk from either state and loops there, as nothing here changes the parameters.
    /// </summary>
    const string Walk = """
        !AnimController
        parameters: { walking: true, speed: 1.0 }
        Walk:
          length: 0.8
          loop: true
          move: 0 0 > 0 0.1 > 0 0
          scale: 1 > 1.03 0.97 > 1
          left/turn: -20 > 20 > -20
          right/turn: 20 > -20 > 20
          SpritePainter.Color.a: 1 > 0.9 > 1
          to: { Idle: not walking }
        Idle: { loop: true, scale: 1 > 1.02 > 1, to: { Walk: walking and speed > 0.5 } }
        """;

    [Figure("motion of 300 animators and 500 tweens in a frame", 0.5, "ms")]
    static double AnimatorsAndTweens()
    {
        Start();
        return Time();
    }

    [Figure("bytes allocated by 300 animators and 500 tweens in a frame", 0, "bytes")]
    static double MotionAllocation()
    {
        Start();
        return Bytes();
    }

    [Figure("5,000 particles in a frame, flown and batched, before drawing", 0.5, "ms")]
    static double ParticleFrame()
    {
        StartParticles();
        return Time();
    }

    [Figure("bytes allocated by 5,000 particles in a frame", 0, "bytes")]
    static double ParticleAllocation()
    {
        StartParticles();
        return Bytes();
    }

    [Figure("mixing 32 sounds, share of a processor", 3, "%")]
    static double MixSounds()
    {
        for (int i = 0; i < 32; i++)
        {
            var source = new SceneObject("sound").Add<SoundSource>();
            source.Clip = new SoundClip("noise", new short[48000], i % 2 + 1, 48000);
            source.Pitch = 0.9f + i * 0.01f;
            // The 100 reads below cover ten seconds, longer than the 48,000 samples of a clip
            // last.
            source.Loop = true;
            source.Play();
        }
        var tenth = new float[9600];
        for (int i = 0; i < 50; i++)
            SoundOutput.Mixer.Read(tenth);
        // Processing time over playing time: 9,600 values are a tenth of a second for two channels
        // at 48,000 Hz, so 0.003 s per read gives 3 %.
        return Median.Run(50, () => SoundOutput.Mixer.Read(tenth)) / 0.1 * 100;
    }

    static void Start()
    {
        // The text must be on disk before Load asks for it by its file name without the extension.
        System.IO.File.WriteAllText(System.IO.Path.Combine(AppFiles.DataFolder, "walk.yaml"), Walk);
        AssetStore.Open(AppFiles.DataFolder);
        var controller = AssetStore.Load<AnimController>("walk");
        for (int i = 0; i < 300; i++)
        {
            var figure = new SceneObject("figure", typeof(SpritePainter));
            // The names match the paths left/turn and right/turn in Walk, which would otherwise
            // find no object to turn.
            foreach (string part in new[] { "left", "right" })
                new SceneObject(part).Transform.SetParent(figure.Transform, false);
            figure.Add<Animator>().Controller = controller;
        }
        for (int i = 0; i < 500; i++)
        {
            var thing = new SceneObject("thing");
            // Neither kind ends while frames are counted: the moves last far longer than the 500
            // frames, and the scalings swing back and forth.
            if (i % 2 == 0)
                Motion.LocalMove(thing.Transform, Vector3.One, 1000);
            else
                TweenBase.Begin<ScaleTween>(thing, 1).Style = TweenStyle.PingPong;
        }
    }

    static void StartParticles()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = 100;
        camera.Transform.Position = new Vector3(0, 0, -50);
        var sprite = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), new Vector2(0.5f), 8);
        for (int i = 0; i < 10; i++)
        {
            var effect = new SceneObject("effect").Add<Particles>();
            effect.Sprites = [sprite];
            // No particle dies during the measurement, so the ten bursts of 500 keep the count at
            // 5,000.
            effect.StartLifetime = 1000;
            effect.StartSpeed = new ParticleValue(0, 0.01f);
            effect.Spin = 90;
            effect.SizeOverLife = Curve.EaseInOut(0, 0.5f);
            effect.ColorOverLife = new ColorLine(Color.White, Color.Yellow);
            effect.Bursts = [new ParticleBurst { Count = 500 }];
        }
    }

    static double Time()
    {
        for (int i = 0; i < 200; i++)
            GameLoop.Frame(Frame);
        return 1000 * Median.Run(300, static () => GameLoop.Frame(Frame));
    }

    static double Bytes()
    {
        for (int i = 0; i < 200; i++)
            GameLoop.Frame(Frame);
        // An average, not a median: 2,400 bytes in a single frame already show as 24.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            GameLoop.Frame(Frame);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 100.0;
    }
}
