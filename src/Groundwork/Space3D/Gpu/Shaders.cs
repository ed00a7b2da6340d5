namespace Groundwork;

/// <summary>
/// The source code of all shaders. Common names: place is the position in the world, up the normal, spot the position in the texture, paint the
/// colour of the surface, touch its movement in the wind, glow and gloss, rim the outline of a character, and seen the result.
/// </summary>
static class Shaders
{
    /// <summary>
    /// Uniforms that all shaders share: light, fog and time. The time starts again after a while, so it is only for waves whose speeds are multiples
    /// of 0.1.
    /// </summary>
    const string CommonUniforms = """
        uniform vec3 eye; uniform vec3 sun; uniform vec3 sunLight; uniform vec3 skyLight; uniform vec3 groundLight;
        uniform vec3 zenith; uniform vec3 horizon; uniform vec3 glowLight; uniform vec4 fog; uniform vec4 weather; uniform float time;
        float Eighth(float x) { x *= x; x *= x; return x * x; }
        vec3 Fogged(vec3 colour, vec3 place)
        {
            vec3 way = place - eye;
            float far = length(way);
            float share = smoothstep(fog.x, fog.y, far);
            float mist = clamp((fog.z - place.y) / fog.w, 0.0, 1.0) * smoothstep(4.0, 40.0, far) * 0.85;
            float near = max(dot(way / max(far, 0.001), sun), 0.0), near3 = near * near * near;
            vec3 air = mix(horizon, glowLight, near3 * near3 * 0.45);
            return mix(colour, air, max(share, mist));
        }
        """;

    /// <summary>Transforms a vertex with one or two bones.</summary>
    const string Skinning = """
        uniform mat4 view; uniform samplerBuffer figures; uniform int first; uniform int stride; uniform int slots;
        vec4 rowA, rowB, rowC;
        void Bend(int skeleton, vec4 bones)
        {
            int one = skeleton + int(bones.x) * 3;
            rowA = texelFetch(figures, one); rowB = texelFetch(figures, one + 1); rowC = texelFetch(figures, one + 2);
            #ifndef STIFF
            if (bones.z < 0.5) return;
            int two = skeleton + int(bones.y) * 3;
            float share = bones.z / 255.0;
            rowA = mix(rowA, texelFetch(figures, two), share);
            rowB = mix(rowB, texelFetch(figures, two + 1), share);
            rowC = mix(rowC, texelFetch(figures, two + 2), share);
            #endif
        }
        vec3 Place(vec3 position) { vec4 p = vec4(position, 1.0); return vec3(dot(rowA, p), dot(rowB, p), dot(rowC, p)); }
        """;

    internal const string FigureVertex = """
        layout(location=0) in vec3 position; layout(location=1) in vec3 normal; layout(location=2) in vec2 uv;
        layout(location=3) in vec4 colour; layout(location=4) in vec4 bones; layout(location=5) in vec4 feel;
        #ifdef BEHIND
        uniform vec3 eye;
        #endif
        out vec3 place; out vec3 up; out vec2 spot; out vec4 paint; out vec3 touch; flat out vec4 rim; flat out vec4 look;
        """ + Skinning + """
        void main()
        {
            int at = first + gl_InstanceID * stride, palette = at + 6;
            vec4 tint = texelFetch(figures, at), map = texelFetch(figures, at + 3), slot = texelFetch(figures, palette + int(bones.w));
            rim = texelFetch(figures, at + 1);
            look = texelFetch(figures, at + 2);
            Bend(palette + slots, bones);
            place = Place(position);
            up = normalize(vec3(dot(rowA.xyz, normal), dot(rowB.xyz, normal), dot(rowC.xyz, normal)));
            paint = vec4(colour.rgb * slot.rgb * tint.rgb, colour.a * tint.a);
            spot = uv * map.xy + map.zw;
            touch = feel.xyz;
            gl_Position = view * vec4(place, 1.0);
            #ifdef BEHIND
            // Move this point towards the camera, so that a blade of grass in front of the feet doesn't count as hiding the character.
            vec4 near = view * vec4(place + normalize(eye - place) * 1.2, 1.0);
            gl_Position.z = near.z / near.w * gl_Position.w;
            #endif
        }
        """;

    /// <summary>For models without bones, which is much faster on weak computers. Leaves sway in the wind.</summary>
    internal const string SceneryVertex = """
        layout(location=0) in vec3 position; layout(location=1) in vec3 normal; layout(location=2) in vec2 uv; layout(location=3) in vec4 colour; layout(location=5) in vec4 feel;
        uniform mat4 view; uniform mat4 standing; uniform float time; uniform float wind;
        out vec3 place; out vec3 up; out vec2 spot; out vec4 paint; out vec3 touch;
        void main()
        {
            place = (standing * vec4(position, 1.0)).xyz;
            if (feel.x > 0.0)
            {
                float gust = sin(time * 1.1 + place.x * 0.21 + place.z * 0.13) + 0.5 * sin(time * 2.7 + place.x * 0.9 - place.z * 0.7);
                place.xz += feel.x * wind * gust * vec2(0.16, 0.09);
            }
            up = mat3(standing) * normal; spot = uv; paint = colour; touch = feel.xyz;
            gl_Position = view * vec4(place, 1.0);
        }
        """;

    /// <summary>Draws the shadows of characters: the model projected onto the ground. Uses one bone per vertex.</summary>
    internal const string ShadowVertex = """
        layout(location=0) in vec3 position; layout(location=3) in vec4 colour; layout(location=4) in vec4 bones;
        out float dark;
        """ + Skinning + """
        void main()
        {
            int at = first + gl_InstanceID * stride;
            vec4 ground = texelFetch(figures, at + 4), light = texelFetch(figures, at + 5);
            Bend(at + 6 + slots, bones);
            vec3 p = Place(position);
            float lift = max(dot(ground.xyz, p) - ground.w, 0.0), steep = dot(ground.xyz, light.xyz);
            p += ground.xyz * (ground.w - dot(ground.xyz, p) + 0.025) - (light.xyz - ground.xyz * steep) * lift / max(steep, 0.45);
            dark = light.w * clamp(1.1 - lift * 0.22, 0.25, 1.0) * colour.a;
            gl_Position = view * vec4(p, 1.0);
        }
        """;

    internal const string ShadowFragment = """
        in float dark; out vec4 seen;
        void main() { seen = vec4(vec3(0.05, 0.08, 0.14) * dark, dark); }
        """;

    /// <summary>Draws lit surfaces. Preprocessor symbols include only the parts that are needed.</summary>
    internal const string SolidFragment = """
        in vec3 place; in vec3 up; in vec2 spot; in vec4 paint; in vec3 touch;
        #ifdef FIGURE
        flat in vec4 rim; flat in vec4 look;
        #endif
        #ifdef PICTURE
        uniform sampler2D picture;
        #endif
        #ifdef LAMPS
        uniform vec4 lamps[8]; uniform vec3 lampLights[8]; uniform int lampCount;
        #endif
        out vec4 seen;
        """ + CommonUniforms + """

        #ifndef FIGURE
        uniform vec4 follows;
        // Leaves out pixels of scenery between the camera and the character, more of them near the line of sight.
        bool IsInTheWay()
        {
            // Parts near the ground don't hide the character.
            if (follows.w <= 0.0 || place.y < follows.y - 0.6) return false;
            vec3 line = follows.xyz - eye, way = place - eye;
            float far = length(line), along = dot(way, line) / far;
            if (along > far - 1.6) return false;
            float open = 1.0 - smoothstep(0.55, 1.0, length(way - line * (along / far)) / follows.w);
            return fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) < open * 0.8;
        }
        #endif
        void main()
        {
            #ifndef FIGURE
            if (IsInTheWay()) discard;
            #endif
            vec3 toEye = normalize(eye - place), n = normalize(up);
            float edge = 1.0 - max(dot(n, toEye), 0.0), sunShare = 1.0;
            vec4 base = paint;
            #ifdef PICTURE
            base *= texture(picture, spot);
            #endif
            #ifdef FIGURE
            sunShare = look.z;
            #endif
            float lit = smoothstep(-0.12, 0.85, dot(n, sun)) * sunShare;
            vec3 light = mix(groundLight, skyLight, n.y * 0.5 + 0.5) + sunLight * lit;
            #ifdef LAMPS
            for (int i = 0; i < lampCount; i++)
            {
                vec3 way = lamps[i].xyz - place;
                float far = length(way), near = clamp(1.0 - far / lamps[i].w, 0.0, 1.0);
                light += lampLights[i] * near * near * (0.45 + 0.55 * max(dot(n, way / max(far, 0.01)), 0.0));
            }
            #endif
            float mirror = max(dot(reflect(-toEye, n), sun), 0.0), mirror8 = Eighth(mirror);
            vec3 colour = base.rgb * light;
            colour += edge * edge * edge * 0.16 * skyLight * (0.4 + 0.6 * lit);
            colour += touch.z * mirror8 * mirror8 * mirror8 * sunLight * 1.2 * sunShare;
            colour = mix(colour, base.rgb * 1.25, touch.y);
            #ifdef FIGURE
            colour += rim.rgb * rim.a * edge * edge;
            colour = mix(colour, vec3(1.0, 0.93, 0.86), clamp(look.x, 0.0, 1.0) * 0.65);
            colour = mix(colour, vec3(dot(colour, vec3(0.3, 0.59, 0.11))), clamp(look.y, 0.0, 1.0));
            #endif
            seen = vec4(Fogged(colour, place) * base.a, base.a);
        }
        """;

    internal const string WaterFragment = """
        in vec3 place; in vec4 paint; out vec4 seen;
        """ + CommonUniforms + """
        void main()
        {
            vec3 toEye = normalize(eye - place);
            vec2 p = place.xz;
            float calm = 1.0 / (1.0 + length(eye - place) * 0.07);
            vec2 wave = vec2(sin(p.x * 1.7 + p.y * 0.6 + time * 0.9) + sin(p.y * 2.3 - p.x * 1.4 - time * 1.3) * 0.6, cos(p.y * 1.5 - p.x * 0.8 + time * 0.7) + cos((p.x + p.y) * 1.9 + time) * 0.6);
            vec3 n = normalize(vec3(wave.x * calm, 9.0, wave.y * calm));
            float glance = pow(1.0 - max(dot(n, toEye), 0.0), 3.0);
            vec3 mirror = reflect(-toEye, n);
            vec3 sky = mix(horizon, zenith, clamp(mirror.y, 0.0, 1.0));
            float spark = pow(max(dot(mirror, sun), 0.0), 180.0) * 1.4;
            float ripple = smoothstep(0.93, 1.0, sin(p.x * 2.1 + sin(p.y * 1.3 + time * 0.5) * 1.5 + time * 0.6) * sin(p.y * 2.6 - time * 0.4));
            vec3 colour = mix(paint.rgb * (skyLight + sunLight * 0.55), sky, 0.18 + glance * 0.7) + spark * glowLight + ripple * 0.12 * calm;
            float alpha = mix(paint.a, 1.0, glance);
            seen = vec4(Fogged(colour, place) * alpha, alpha);
        }
        """;

    /// <summary>Draws distant mountains. Light and fog are already in their colours.</summary>
    internal const string BackdropFragment = "in vec4 paint; out vec4 seen; void main() { seen = paint; }";

    /// <summary>Draws only the glowing outline of a character.</summary>
    internal const string GhostFragment = """
        in vec3 place; in vec3 up; flat in vec4 rim; uniform vec3 eye; out vec4 seen;
        void main()
        {
            float light = pow(1.0 - max(dot(normalize(up), normalize(eye - place)), 0.0), 1.6) * rim.a;
            seen = vec4(rim.rgb * light, light * 0.35);
        }
        """;

    /// <summary>Draws the part of a character that is hidden by other objects: its shape, brighter towards the edges.</summary>
    internal const string BehindFragment = """
        in vec3 place; in vec3 up; uniform vec3 eye; uniform vec4 behind; out vec4 seen;
        void main()
        {
            float edge = 1.0 - abs(dot(normalize(up), normalize(eye - place)));
            float cover = behind.a * (0.4 + 0.5 * edge);
            seen = vec4(behind.rgb * cover, cover);
        }
        """;

    internal const string SkyVertex = """
        uniform vec3 ahead; uniform vec3 aside; uniform vec3 above; out vec3 way;
        void main()
        {
            vec2 p = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
            way = ahead + aside * p.x + above * p.y;
            gl_Position = vec4(p, 1.0, 1.0);
        }
        """;

    internal const string SkyFragment = """
        in vec3 way; out vec4 seen;
        """ + CommonUniforms + """
        float Dice(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }
        float Soft(vec2 p)
        {
            vec2 i = floor(p), f = p - i;
            f = f * f * (3.0 - 2.0 * f);
            return mix(mix(Dice(i), Dice(i + vec2(1, 0)), f.x), mix(Dice(i + vec2(0, 1)), Dice(i + vec2(1, 1)), f.x), f.y);
        }
        void main()
        {
            vec3 d = normalize(way);
            float height = max(d.y, 0.0);
            vec3 colour = mix(horizon, zenith, pow(smoothstep(0.0, 0.62, height), 0.75));
            float near = max(dot(d, sun), 0.0);
            colour = mix(colour, glowLight, pow(near, 6.0) * 0.45 * (1.0 - height * 0.5));
            if (weather.x > 0.0)
            {
                vec2 cell = vec2(atan(d.x, d.z) * 46.0, d.y * 60.0), place = fract(cell) - 0.5;
                float dice = Dice(floor(cell)), twinkle = 0.7 + 0.3 * sin(time * 2.0 + dice * 40.0);
                vec2 off = vec2(Dice(floor(cell) + 7.0), Dice(floor(cell) + 13.0)) * 0.6 - 0.3;
                colour += weather.x * step(0.86, dice) * smoothstep(0.10, 0.0, length(place - off)) * smoothstep(0.04, 0.3, height) * twinkle;
            }
            if (weather.y > 0.0 && d.y > 0.01)
            {
                vec2 p = d.xz / (d.y + 0.16) * 1.1 + vec2(weather.z, 0.0);
                float cloud = Soft(p) * 0.55 + Soft(p * 2.3 + 5.0) * 0.3 + Soft(p * 5.1) * 0.15;
                float cover = smoothstep(0.62 - weather.y * 0.22, 0.80, cloud) * smoothstep(0.01, 0.16, d.y);
                colour = mix(colour, mix(horizon, vec3(1.0), 0.45 * min(1.0, sunLight.r + 0.2)), cover * 0.7);
            }
            colour = mix(colour, mix(glowLight, vec3(1.0), 0.6), smoothstep(0.99945, 0.9996, dot(d, sun)) * 0.95);
            seen = vec4(colour, 1.0);
        }
        """;

    internal const string EdgeVertex = """
        out vec2 place;
        void main()
        {
            place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
            gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// At an edge, mixes a pixel with its neighbours along the edge. The processor runs all of it for every pixel, also where there is no edge, so
    /// it reads little: green alone for the brightness, and two mixed samples. Beyond the border any value will do.
    /// </summary>
    internal const string EdgeFragment = """
        uniform sampler2D drawn; in vec2 place; out vec4 seen;
        float Light(ivec2 at) { return texelFetch(drawn, at, 0).g; }
        void main()
        {
            ivec2 at = ivec2(gl_FragCoord.xy);
            float a = Light(at + ivec2(-1, 1)), b = Light(at + 1), c = Light(at - 1), d = Light(at + ivec2(1, -1));
            vec2 along = vec2(c + d - a - b, b + d - a - c);
            float steep = min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008);
            along = clamp(along / steep, -2.0, 2.0) * 0.3 / vec2(textureSize(drawn, 0));
            if (max(abs(b - c), abs(a - d)) <= max(0.04, b * 0.12)) along = vec2(0.0);
            seen = (texture(drawn, place - along) + texture(drawn, place + along)) * 0.5;
        }
        """;

    internal const string SparkVertex = """
        uniform mat4 view; uniform vec3 aside; uniform vec3 above; uniform samplerBuffer sparks; uniform int first;
        out vec2 spot; out vec4 paint; out vec3 place; flat out float shape; flat out float glow;
        void main()
        {
            int at = first + gl_InstanceID * 3;
            vec4 body = texelFetch(sparks, at), way = texelFetch(sparks, at + 2);
            paint = texelFetch(sparks, at + 1);
            spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
            shape = floor(way.y); glow = way.w;
            float turn = way.x; vec2 p = spot * vec2(1.0, way.z) * body.w;
            p = vec2(p.x * cos(turn) - p.y * sin(turn), p.x * sin(turn) + p.y * cos(turn));
            place = fract(way.y) > 0.25 ? body.xyz + vec3(p.x, 0.0, p.y) : body.xyz + aside * p.x + above * p.y;
            gl_Position = view * vec4(place, 1.0);
        }
        """;

    internal const string SparkFragment = """
        in vec2 spot; in vec4 paint; in vec3 place; flat in float shape; flat in float glow; out vec4 seen;
        """ + CommonUniforms + """
        void main()
        {
            float far = length(spot), cover;
            if (shape < 0.5) cover = pow(max(1.0 - far, 0.0), 1.6);                                                  // light
            else if (shape < 1.5) cover = smoothstep(1.0, 0.94, far);                                                 // dot
            else if (shape < 2.5) cover = smoothstep(0.14, 0.0, abs(far - 0.84)) + 0.16 * smoothstep(0.9, 0.2, far);    // ring
            else if (shape < 3.5) cover = smoothstep(1.0, 0.9, length(vec2(spot.x * (1.5 + spot.y * 0.7), spot.y)));    // petal
            else if (shape < 4.5) { vec2 p = abs(spot); cover = clamp(0.05 / (p.x * p.y + 0.02) - 0.9, 0.0, 1.0) * smoothstep(1.0, 0.3, far); }  // star
            else if (shape < 5.5) cover = smoothstep(1.0, 0.1, far) * 0.75;                                            // smoke
            else if (shape > 6.5) cover = smoothstep(1.0, 0.9, length(vec2(spot.x * (1.2 - spot.y * 0.25), pow(abs(spot.y), 1.6)))) * (0.75 - 0.45 * spot.y);   // sky lantern
            else { float a = abs(far - 0.8); cover = smoothstep(0.2, 0.0, a) * smoothstep(-0.2, 0.9, spot.y); }          // arc
            cover *= paint.a;
            if (cover < 0.004) discard;
            vec3 colour = glow > 0.2 ? paint.rgb : Fogged(paint.rgb * min(vec3(1.05), skyLight + sunLight * 0.6), place);
            seen = vec4(colour * cover, cover * (1.0 - glow));
        }
        """;
}
