using System.Globalization;
using System.Text;

public partial class Equation
{
    /// <summary>Ride multiplies, Remain gives the remainder.</summary>
    public enum OperatorType { Plus, Subtract, Ride, Divide, Pow, Min, Max, Remain, Random, Floor, Ceil, RandomInt, Sqrt }

    /// <summary>
    /// Evaluates one formula without variables. + - * / bind as usual. All other operators bind weaker and group from the left: 2+3^2 is 25.
    /// Operators with one operand follow it: 3.7# is 3.
    /// </summary>
    static class EquationParse
    {
        internal const NumberStyles AnyNumber = NumberStyles.Float | NumberStyles.AllowThousands;
        const string WeakOperators = "^!@%;#$~&";

        static OperatorType? OperatorOf(char sign) => sign switch
        {
            '+' => OperatorType.Plus, '-' => OperatorType.Subtract, '*' => OperatorType.Ride, '/' => OperatorType.Divide,
            '^' => OperatorType.Pow, '!' => OperatorType.Min, '@' => OperatorType.Max, '%' => OperatorType.Remain,
            ';' => OperatorType.Random, '#' => OperatorType.Floor, '$' => OperatorType.Ceil, '~' => OperatorType.RandomInt, '&' => OperatorType.Sqrt,
            _ => null,
        };

        internal static string Solve(string text)
        {
            int split = LastWeakOperator(text);
            if (split >= 0) return Apply(OperatorOf(text[split])!.Value, Solve(text[..split]), Solve(text[(split + 1)..]));
            var (values, operators) = SplitOperands(SolveGroups(text));
            Reduce(values, operators, onlyStrongest: true);
            Reduce(values, operators, onlyStrongest: false);
            return values[0];
        }

        static int LastWeakOperator(string text)
        {
            int depth = 0;
            for (int i = text.Length - 1; i >= 0; i--)
            {
                if (text[i] == ')') depth++;
                else if (text[i] == '(') depth--;
                else if (depth == 0 && WeakOperators.Contains(text[i])) return i;
            }
            return -1;
        }

        /// <summary>Replaces each group in brackets by its result. A bracket that is never closed reaches to the end of the text.</summary>
        static string SolveGroups(string text)
        {
            var result = new StringBuilder();
            for (int i = 0; i < text.Length; i++)
            {
                if (text[i] != '(') { result.Append(text[i]); continue; }
                int end = EndOfGroup(text, i);
                result.Append(Solve(text[(i + 1)..end]));
                i = end;
            }
            return result.ToString();
        }

        static int EndOfGroup(string text, int start)
        {
            int depth = 0;
            for (int i = start; i < text.Length; i++)
                if (text[i] == '(') depth++;
                else if (text[i] == ')' && --depth == 0) return i;
            return text.Length;
        }

        /// <summary>A sign is an operator only directly after a digit, so that numbers keep their own sign: 2*-3, 1E+15.</summary>
        static (List<string> Values, List<OperatorType> Operators) SplitOperands(string text)
        {
            var (values, operators) = (new List<string>(), new List<OperatorType>());
            var (start, previous) = (0, '\0');
            for (int i = 0; i < text.Length; i++)
            {
                if (i >= 2 && text[i - 1] == 'E') continue;
                if (char.IsAsciiDigit(previous) && OperatorOf(text[i]) is { } found)
                {
                    values.Add(text[start..i]);
                    operators.Add(found);
                    start = i + 1;
                }
                previous = text[i];
            }
            values.Add(text[start..]);
            return (values, operators);
        }

        static void Reduce(List<string> values, List<OperatorType> operators, bool onlyStrongest)
        {
            for (int i = 0; i < operators.Count;)
            {
                if (onlyStrongest && operators[i] is not (OperatorType.Ride or OperatorType.Divide)) { i++; continue; }
                values[i] = Apply(operators[i], values[i], values[i + 1]);
                values.RemoveAt(i + 1);
                operators.RemoveAt(i);
            }
        }

        /// <summary>Text that isn't a number counts as 0.</summary>
        static double ReadNumber(string text) => double.TryParse(text, AnyNumber, CultureInfo.InvariantCulture, out double value) ? value : 0;

        static string Apply(OperatorType type, string left, string right) => Numbers.Text(Apply(type, ReadNumber(left), ReadNumber(right)));

        static double Apply(OperatorType type, double a, double b) => type switch
        {
            OperatorType.Plus => a + b,
            OperatorType.Subtract => a - b,
            OperatorType.Ride => a * b,
            OperatorType.Divide => a / (b == 0 ? 1 : b),
            OperatorType.Pow => Math.Pow(a, b),
            OperatorType.Min => Math.Min(a, b),
            OperatorType.Max => Math.Max(a, b),
            OperatorType.Remain => a % b,
            OperatorType.Random => Chance.Float((float)a, (float)b),
            OperatorType.Floor => Math.Floor(a),
            OperatorType.Ceil => MathF.Ceiling((float)a),
            OperatorType.RandomInt => Chance.Int((int)a, (int)b),
            OperatorType.Sqrt => Math.Sqrt(a),
            _ => 0,
        };
    }
}
