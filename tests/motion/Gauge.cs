namespace Cloverfold.Tests;

/// <summary>Something for clips to move and to call.</summary>
public sealed class Gauge : SceneComponent
{
    public float Value;
    public float SeenAfterFrame;
    public readonly List<string> Notes = [];

    public void Note(string text) => Notes.Add(text);
    public void Finish() => Notes.Add("finish");

    protected override void AfterFrame() => SeenAfterFrame = Value;
}
