namespace Vantor.SDK;

/// <summary>Says that an option costs a video. It never hides the option; the option's tag names the video.</summary>
public class AdRequired : GraphCondition
{
    public enum Mode
    {
        Skip = 0,
        Watch = 1,
        /// <summary>The option is free the first time.</summary>
        RepeatedChoice = 2,
    }

    [Description("Watch always needs a video, Skip never does, and RepeatedChoice is free the first time")]
    public GraphValue<Mode> Required = Mode.Watch;

    public override string info => $"Ad: {Required}";

    public bool IsAdRequired() => Required.Value == Mode.Watch || (Required.Value == Mode.RepeatedChoice && ChoiceMade.WasChosen(Graph));

    protected override bool Check() => true;
}
