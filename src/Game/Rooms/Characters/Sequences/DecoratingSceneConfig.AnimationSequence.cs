using System.Globalization;
using Corvella.Engine;
using NCalc;

namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>A little play for the characters of a room, and the state of the room that it fits.</summary>
    public sealed class AnimationSequence
    {
        private static readonly HostSlot<ExpressionFunctions> Functions = new(() => new ExpressionFunctions());

        public string name { get; set; } = "";

        /// <summary>A condition like <c>o('sofa') &amp;&amp; !u('lamp')</c>; an empty one never holds.</summary>
        public string expressionString { get; set; } = "";

        /// <summary>The item whose purchase it celebrates.</summary>
        public string openAnimationFor { get; set; } = "";

        /// <summary>The characters stay on stage when it is over.</summary>
        public bool leaveAfterInit { get; set; }

        public List<CharacterAnimationSequence> characters { get; set; } = [];

        public AnimationBeats.TestSetup testSetup { get; set; } = new();

        public static ExpressionFunctions expressionFunctions => Functions.Value!;

        public Expression? availableExpression =>
            expressionString == "" ? null : expressionFunctions.CreateExpression(expressionString);

        /// <summary>Somebody says something in it.</summary>
        public bool hasWords =>
            characters.Exists(static role => role.animationLines.Exists(static line => line.hasWords));

        /// <summary>The game doesn't use it: it asks <see cref="isAvailable"/>.</summary>
        public bool IsForOpenAnimation(string objectName) => openAnimationFor == objectName;

        /// <summary>Whether its condition holds; a faulty one is told in the log and doesn't.</summary>
        public bool isAvailable(DecoratingScene? scene)
        {
            try
            {
                expressionFunctions.Start(scene);
                return Convert.ToBoolean(availableExpression?.Evaluate(), CultureInfo.InvariantCulture);
            }
            catch (Exception problem)
            {
                // Arithmetic and conversions fail in their own ways, and none of them may end the game.
                Host.Current.Log.Warning($"Problem with expression {expressionString}\n{problem.Message}");
                return false;
            }
            finally
            {
                expressionFunctions.End();
            }
        }
    }
}
