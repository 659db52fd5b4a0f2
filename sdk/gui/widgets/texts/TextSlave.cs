namespace Vantor.SDK;

/// <summary>Copies one text into another, optionally only in part or multiplied.</summary>
public class TextSlave : SceneComponent
{
    [Stored, Description("the text that is copied")] Text master;
    [Stored, Description("the text that receives the copy")] Text slave;

    [Stored, Description("{0} is what the master says")]
    string mask = "{0}";

    [Stored, Description("takes the digits as a number and multiplies it")]
    bool useMultiplicator;
    [Stored, Description("multiplies the master's number when useMultiplicator is set")] float multiplicator;

    string cash;

    protected override void EveryFrame()
    {
        if (master.text == cash)
            return;
        cash = master.text;
        slave.text = string.Format(mask, useMultiplicator ? Multiply(cash) : cash);
    }

    string Multiply(string text)
    {
        int.TryParse(string.Concat(Array.FindAll(text.ToCharArray(), char.IsAsciiDigit)), out var number);
        return MathF.Round(number * multiplicator).ToString("F0");
    }
}
