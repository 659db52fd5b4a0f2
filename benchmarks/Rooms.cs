using System.Diagnostics;

namespace Cloverfold.Bench;

static class Rooms
{
    const float Delta = 1 / 60f;

    /// <summary>The slowest first opening of the rooms, until the picture is drawn and the curtain begins to part. A frame counts as at least 1/60 s.</summary>
    [Figure("opening a room, without drawing", 0.3, "s")]
    static double Open()
    {
        var (window, slowest) = (Start(), 0.0);
        var curtains = SceneObject.All<UniversalLoadingScreen>();
        foreach (var room in RoomDatabase.EnumerateEntries())
        {
            var start = Stopwatch.GetTimestamp();
            window.Open(room);
            var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
            // As in the game, each frame is told how long the one before it took.
            var last = Delta;
            while (window.RoomView.CurrentLoadRoom == null || curtains.Exists(static curtain => curtain.IsActive.Value))
                seconds += last = (float)Math.Max(Delta, Frames(1, last));
            slowest = Math.Max(slowest, seconds);
            window.Close();
            Frames(30);
        }
        return slowest;
    }

    [Figure("textures of rooms that stay after they are closed", 0, "textures")]
    static double TexturesLeft()
    {
        var (window, textures) = (Start(), new List<Texture>());
        foreach (var room in RoomDatabase.EnumerateEntries())
        {
            window.Open(room);
            Frames(30);
            foreach (var slot in room.slots)
                textures.Add(window.RoomView.Parts[slot.part].Transform.SceneObject.Get<Image>().Sprite.Texture);
            window.Close();
            Frames(30);
        }
        return new HashSet<Texture>(textures.FindAll(static texture => texture != null)).Count;
    }

    static UIInteriorWindow Start()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        SceneStore.Load("valley");
        Frames(150);
        return WindowBase.GetElement<UIInteriorWindow>();
    }

    /// <summary>Returns the seconds that the frames took.</summary>
    static double Frames(int count, float delta = Delta)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < count; i++)
            GameLoop.Frame(delta);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
