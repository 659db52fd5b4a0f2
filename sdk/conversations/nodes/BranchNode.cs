/*
 * Chooses one of two exits within a single step. Do completes at once, and Complete reads the
 * number, tests it against the conditions and enters only the nodes at the chosen exit. Conditions
 * can be filled from text, which MakeFromText parses into a comparison and a number.
 */
namespace Vantor.SDK;

/// <summary>Leaves through `pass` when all conditions hold for the number at `input`, else through `fail`.</summary>
public class BranchNode : BaseConversationNode
{
    public enum ComparisonType { Equals = 0, NotEqual = 1, Greater = 2, Less = 3, GreaterOrEqual = 4, LessOrEqual = 5 }

    public Condition[] conditions = [];

    public override void Do() => Complete();

    public override void Complete()
    {
        var input = InputValue<int>("input");
        // Without conditions this is true, so the talk leaves through `pass`.
        var passes = Array.TrueForAll(conditions, condition => condition.Holds(input));
        Exit();
        EnterAllNodes(passes ? "pass" : "fail");
    }

    protected override void RegisterPorts()
    {
        AddEntrance();
        AddValuePort<int>("input", PortDirection.Input);
        AddExit("pass");
        AddExit("fail");
    }

    /// <summary>A comparison with a number. Designers may write it as one text: `Greater 2`.</summary>
    public class Condition : IMadeFromText
    {
        public ComparisonType type;
        public int value;

        /// <summary>
        /// With Greater and 2, an input of 3 holds and 2 does not. A type outside the enum never
        /// holds.
        /// </summary>
        public bool Holds(int input) => type switch
        {
            ComparisonType.Equals => input == value,
            ComparisonType.NotEqual => input != value,
            ComparisonType.Greater => input > value,
            ComparisonType.Less => input < value,
            ComparisonType.GreaterOrEqual => input >= value,
            ComparisonType.LessOrEqual => input <= value,
            _ => false,
        };

        void IMadeFromText.MakeFromText(string text)
        {
            // The text must split into exactly two parts and the name's case counts, so `Greater`
            // alone and `greater 2` both throw.
            if (text.Split(' ') is not [var comparison, var number] || !Enum.TryParse(comparison, out type) || !int.TryParse(number, out value))
                throw new FormatException($"'{text}' must be one of {string.Join(", ", Enum.GetNames<ComparisonType>())} and a whole number");
        }
    }
}
