/*
 * Measures the longest frame while a simulated pointer harvests 40 fields. Plant loads the valley,
 * replaces its entities with the fields and hooks the shared stopwatch into the drawing phase.
 * Sweep needs those fields: it makes them ripe, opens their interface, presses on an item there
 * and drags it over them, and it can be repeated on the same fields.
 */
using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>The basket is swept over five rows of eight ripe fields, two fields in each frame.</summary>
static class Production
{
    const int Rows = 5, Columns = 8;
    const float delta = 1 / 30f;

    // It stands still while the cameras sort and batch what they see.
    static readonly Stopwatch watch = new();

    /// <summary>Some of the code is compiled only now, and a garbage collection may fall into it. A frame has 16 ms.</summary>
    [Figure("sweeping 40 ripe fields for the first time in a run: the longest frame, drawing apart", 10, "ms")]
    static double FirstSweep() => Median.OfNewProcesses(3, SweepOnce);

    [Figure("sweeping 40 ripe fields again: the longest frame, drawing apart", 3, "ms")]
    static double LaterSweep()
    {
        var fields = Plant();
        // This result is dropped, because the first sweep also compiles code.
        Sweep(fields);
        return Median.Of(7, () => Sweep(fields));
    }

    /// <summary>The player sweeps some seconds after the start.</summary>
    static double SweepOnce()
    {
        var fields = Plant();
        System.Threading.Thread.Sleep(5000);
        return Sweep(fields);
    }

    static List<EntityFarm> Plant()
    {
        App.Window = new HeadlessWindow();
        Drawing.Device = new BlindDevice();
        // The lowest order stops the watch before the other drawing work and the highest starts it
        // again afterwards, so both are needed.
        GameLoop.Add(FramePhase.Drawing, int.MinValue, watch.Stop);
        GameLoop.Add(FramePhase.Drawing, int.MaxValue, watch.Start);
        SceneStore.Load("valley");
        Frames(150);
        // Walks a copy, as Destroy may change the collection.
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            entity.Destroy();
        var fields = new List<EntityFarm>();
        for (var row = 0; row < Rows; row++)
            for (var step = 0; step < Columns; step++)
            {
                // Odd rows run backwards, so the list forms one snake: fields 7 and 8 both lie in
                // column 7.
                var column = row % 2 == 0 ? step : Columns - 1 - step;
                fields.Add((EntityFarm)EntityBase.Create(EntityDatabase.Get("field"), new Vector3(-13 + 2 * column, 0, 1 + 2 * row)));
            }
        PlayerItems.Current.GetStorage("barn").AdditionalBaseCapacity = 10000;
        Player.Current.level = 30;
        GameCamera.Instance.ShowInstant(new Vector3(-6, 0, 5));
        Frames(60);
        return fields;
    }

    static double Sweep(List<EntityFarm> fields)
    {
        foreach (var field in fields)
        {
            field.StartJob();
            field.jobs.DoCurrentJob();
        }
        Frames(150);
        GUIManager.Instance.CloseAllWindows(true);
        EntityGUIManager.OpenEntityInterface(fields[0]);
        Frames(10);
        Pointer.Simulate(SimulatedPlayer.PlaceOf(UIFeedBase.GetItemObject(null, false)), true);
        Frames(2);
        var longest = 0.0;
        // In the 30 extra frames the released pointer stays over the last field, so that what
        // follows the harvest is timed too.
        for (var i = 0; i < fields.Count + 30; i++)
        {
            // In each row the pointer stops at steps 0, 2, 4, 6 and 7. The row's end is kept so
            // that the path turns there and does not cut the corner.
            if (i < fields.Count && i % 2 == 1 && i % Columns != Columns - 1)
                continue;
            var point = GameCamera.Camera.WorldToScreen(fields[Math.Min(i, fields.Count - 1)].Position);
            Pointer.Simulate(new(point.X, point.Y), i < fields.Count);
            watch.Restart();
            GameLoop.Frame(delta);
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
        }
        // A field that is still ripe was missed by the sweep; the NaN then passes through
        // Median.Of and marks the figure as failed.
        return fields.Exists(static field => field.IsReady()) ? double.NaN : longest;
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            GameLoop.Frame(delta);
    }
}
