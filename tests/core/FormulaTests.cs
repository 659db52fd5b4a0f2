/*
 * Fixes the formula language that designers write: precedence, functions, rounding and the answer
 * 0 for whatever cannot be evaluated. The large table runs single formulas with L set to 7. The
 * other tests cover what an Expression keeps between calls, since arguments stay with the object,
 * and that repeated evaluation allocates no memory.
 */
namespace Cloverfold.Tests;

public class FormulaTests
{
    /// <summary>
    /// Powers group from the right, so 2^3^2 is 2^9, and bind tighter than a leading minus, so -2^2
    /// is -4. Rounding takes halves to the even neighbour, and a second argument of floor, ceil or
    /// round is the step, which turns 17 into 15 or 20 for a step of 5. compar takes its third
    /// argument if the first is at least the second, otherwise the fourth. mod keeps the sign of
    /// the dividend.
    /// </summary>
    [Theory]
    [InlineData("2 + 3 * 4 - 1", 13)]
    [InlineData("10 / 4 / 5", 0.5)]
    [InlineData("12 * 6 / (2 * 3)", 12)]
    [InlineData("2^3^2", 512)]
    [InlineData("-2^2", -4)]
    [InlineData("(-2)^2", 4)]
    [InlineData("5 - -3", 2)]
    [InlineData("2 * (-3)", -6)]
    [InlineData("1e5 + .5", 100000.5)]
    [InlineData("sqrt(16) + sqrt4", 6)]
    [InlineData("abs(-3)", 3)]
    [InlineData("ln(e)", 1)]
    [InlineData("lg(1000)", 3)]
    [InlineData("floor(2.7)", 2)]
    [InlineData("floor(17, 5)", 15)]
    [InlineData("ceil(17, 5)", 20)]
    [InlineData("ceiling(2.1)", 3)]
    [InlineData("round(2.5)", 2)]
    [InlineData("round(3.5)", 4)]
    [InlineData("round(-2.5)", -2)]
    [InlineData("round(17, 5)", 15)]
    [InlineData("sin(PI/2) + cos(0) + tan(0)", 2)]
    [InlineData("asin(1) + acos(1) + atan(0)", Math.PI / 2)]
    [InlineData("atan2(1, 0)", Math.PI / 2)]
    [InlineData("max(3)", 3)]
    [InlineData("min(3)", 0)]
    [InlineData("max(2, min(9, 7))", 7)]
    [InlineData("lerp(1, 3)", 0)]
    [InlineData("lerp(1, 3, 0.5)", 2)]
    [InlineData("mod(-7, 3)", -1)]
    [InlineData("compar(1, 2, 10, 20)", 20)]
    [InlineData("compar(2, 2, 10, 20)", 10)]
    [InlineData("equals(2, 2, 10, 20)", 10)]
    [InlineData("ifelse(0.4, 10, 20)", 20)]
    [InlineData("ifelse(3, 3.3, 10, 20)", 10)]
    [InlineData("(4, 5)", 4)]
    [InlineData("foo(2)", 2)]
    [InlineData("eta", Math.E)]
    [InlineData("L * 100", 700)]
    [InlineData("sqrt(max(0, L-3))*0.5 + L*L", 50)]
    // Broken, empty and endless ones give 0.
    [InlineData("2 * -3", 0)]
    [InlineData("1 + (2", 0)]
    [InlineData("rnd()", 0)]
    [InlineData("L L", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    [InlineData("(&0;)", 0)]
    [InlineData("(&0;+&0;)", 0)]
    [InlineData("(&1;+&1;)+(&2;+&2;)+(&0;)", 0)]
    public void Evaluates(string formula, double expected) =>
        Assert.Equal(expected, new Expression(formula).Evaluate(new("L", 7)), 1e-12);

    [Fact]
    public void Arguments_stay_and_later_ones_win()
    {
        var formula = new Expression("L * 100 + X");
        Assert.Equal(701, formula.Evaluate(new("L", 7), new("X", 1)));
        // L is still 7 from the call before, so 700 + 2 is expected. In the next call the later
        // list wins with L = 3, the null list is passed over and X stays 2, which gives 302.
        Assert.Equal(702, formula.Evaluate(new("X", 2)));
        Assert.Equal(302, formula.Evaluate([new("L", 5)], null, [new("L", 3)]));
        Assert.True(formula.GotArgument("X"));
        // A new formula forgets the arguments of the old one. 7 / 2 is 3.5 and rounds to 4.
        formula.Formula = "7 / 2";
        Assert.Equal(4, formula.EvaluateToInt());
        Assert.False(formula.GotArgument("X"));

        // Here a passed argument counts for a single call, and afterwards the saved value 2
        // applies again.
        var saved = new ExpressionSavedArgs("L") { SavedArguments = { new("L", 2) } };
        Assert.Equal(5, saved.Evaluate(new("L", 5)));
        Assert.Equal(2, saved.Evaluate());
    }

    [Fact]
    public void Evaluating_allocates_nothing()
    {
        var formula = new Expression("floor(3 + L*0.1) + max(X, V) / 2");
        double sum = 0;
        long before = 0;
        for (var i = 0; i < 1100; i++)
        {
            // The first 100 rounds let one-time work such as compiling and parsing finish. The
            // 1000 after them may not allocate a single byte, and that includes passing the three
            // arguments.
            if (i == 100)
                before = GC.GetAllocatedBytesForCurrentThread();
            sum += formula.Evaluate(new("L", i), new("X", 2), new("V", 3));
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.True(sum > 0);
    }
}
