using System.Globalization;
using NCalc;
using NCalc.Handlers;

namespace Corvella.Rooms;

/// <summary>
/// The functions for conditions. <c>o('sofa')</c> is true if the player owns the sofa, and <c>u('sofa')</c> if the
/// player can buy it now. Only <see cref="RoomScript"/> uses <c>h('greeting')</c>, which is true if the player has
/// heard this scene to its end.
/// </summary>
public sealed class ExpressionFunctions
{
    private const string Unlocked = "u";
    private const string Owned = "o";
    private const string Heard = "h";

    /// <summary>Null unless a condition is being evaluated.</summary>
    public DecoratingScene? scene { get; private set; }

    /// <summary>Returns the names of all items in a condition.</summary>
    /// <exception cref="FormatException">
    /// The condition doesn't parse, or isn't made of functions with an item's name.
    /// </exception>
    public static List<string> ItemsNamedIn(string condition) => [.. NamesIn(Parse(condition).LogicalExpression!)];

    public void Start(DecoratingScene? room) => scene = room;

    public void End() => scene = null;

    public bool IsUnlocked(string? name) => Find(name) is { } item && scene!.IsBuyable(item);

    public bool IsOwned(string? name) => Find(name)?.visualObject.isOwned ?? false;

    /// <exception cref="FormatException">The condition doesn't parse, or calls an unknown function.</exception>
    public Expression CreateExpression(string condition)
    {
        Expression expression = Parse(condition);
        expression.Functions[Unlocked] = UnlockedFunction;
        expression.Functions[Owned] = OwnedFunction;
        expression.Functions[Heard] = HeardFunction;
        return expression;
    }

    private static Expression Parse(string condition)
    {
        Expression expression = new(condition, CultureInfo.InvariantCulture);
        if (expression.HasErrors())
        {
            throw new FormatException(expression.Error?.GetBaseException().Message);
        }

        string? unknown = expression.GetFunctionNames().Find(name => name is not (Unlocked or Owned or Heard));
        return unknown is null
            ? expression
            : throw new FormatException($"There is no function {unknown}, only {Unlocked} and {Owned}.");
    }

    private static IEnumerable<string> NamesIn(LogicalExpression part) =>
        part switch
        {
            Function { Parameters: [ValueExpression { Value: string name }] } => [name],
            Function call => throw new FormatException(
                $"{call.Identifier.Name} takes the name of one item, in quotes."
            ),
            Identifier word => throw new FormatException($"The word {word.Name} means nothing here."),
            UnaryExpression unary => NamesIn(unary.Expression),
            BinaryExpression binary => [.. NamesIn(binary.LeftExpression), .. NamesIn(binary.RightExpression)],
            TernaryExpression ternary =>
            [
                .. NamesIn(ternary.LeftExpression),
                .. NamesIn(ternary.MiddleExpression),
                .. NamesIn(ternary.RightExpression),
            ],
            LogicalExpressionList list => list.SelectMany(NamesIn),
            _ => [],
        };

    private object UnlockedFunction(FunctionData arguments) => IsUnlocked(arguments.Evaluate(0) as string);

    private object OwnedFunction(FunctionData arguments) => IsOwned(arguments.Evaluate(0) as string);

    private object HeardFunction(FunctionData arguments) =>
        arguments.Evaluate(0) is string name && scene?.IsHeard(name) == true;

    private VisualObjectBehaviour? Find(string? name) => name is null ? null : scene?.GetBehaviour(name);
}
